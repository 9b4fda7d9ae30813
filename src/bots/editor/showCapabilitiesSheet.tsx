/*
 * Shows the persona's capabilities in a sheet and hands each switch straight to userBotsManager,
 * with no form in between. The list is drawn from the toolData in the manager's userBots. Opening
 * the sheet also starts a load of the persona, whose state matters only while there is no
 * toolData: then a spinner or a failure with a retry stands in place of the list.
 */
import { useEffect, useState } from "react";
import { AppBotUid } from "../../foundation/enumerations";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { FailureView } from "../../ui/controls/FailureView";
import { Spinner } from "../../ui/controls/Spinner";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { SharedLoad } from "../SharedLoad";
import { CapabilityList } from "./CapabilityList";
import { withCapabilities } from "./capabilities";
import styles from "./showCapabilitiesSheet.module.css";

/** Lets the user switch the persona's capabilities. Each switch is saved at once. */
export async function showCapabilitiesSheet(): Promise<void> {
  await showAppSheet(<PersonaCapabilities />, { title: text("customSkills") });
}

function PersonaCapabilities() {
  const { userBotsManager } = services;
  const toolData = useNotifier(
    userBotsManager.userBots,
    ({ value }) => value.botsByUid.get(AppBotUid.persona)?.toolData,
  );
  // The initializer runs once per opened sheet, so redraws and retries work with the same load.
  // The loader tells only whether the persona was found; its toolData is read from userBots above.
  const [skills] = useState(
    () => new SharedLoad(async () => (await userBotsManager.findChatBotByUid(AppBotUid.persona)) !== undefined),
  );
  // `void` drops the promise, as an effect may return nothing but a cleanup function.
  useEffect(() => void skills.run(), [skills]);
  const state = useNotifier(skills.state);
  if (!toolData) {
    return (
      <div className={styles.missing}>
        {state === "failed" ? <FailureView onRetry={() => skills.run()} /> : <Spinner />}
      </div>
    );
  }
  // The switch is passed as a function of the settings, so it is applied to those that
  // changePersona supplies and not to the ones drawn here.
  return (
    <CapabilityList
      botUid={AppBotUid.persona}
      toolData={toolData}
      onSwitch={({ uid }, on) => userBotsManager.changePersona((settings) => withCapabilities(settings, { [uid]: on }))}
    />
  );
}
