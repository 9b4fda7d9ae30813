/*
 * Shows the voices of a `SelectVoiceViewModel` in two cards, and opens the sheet in which the user
 * clones a voice. The scene decides how the page behaves: on "settingPage" a tap is the final
 * choice, elsewhere a done button closes the page with the selected voice, and "homePage" opens
 * the clone sheet right away. The model loads the voices from its constructor, so the page itself
 * asks for them again just after a failure or a cloning.
 */
import { useEffect } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { FailureView } from "../../ui/controls/FailureView";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { Spinner } from "../../ui/controls/Spinner";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showToast } from "../../ui/overlay/showToast";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import type { VoiceSelection } from "../routes";
import { SelectVoiceViewModel } from "./SelectVoiceViewModel";
import styles from "./VoicePickerPage.module.css";
import { VoiceRow } from "./VoiceRow";

/**
 * Without a `selected` parameter, the model's default applies, which is the current chat voice.
 */
export function model({ scene, selected }: ParametersOf<"/select_voice">): SelectVoiceViewModel {
  return new SelectVoiceViewModel(scene, selected);
}

/** Lists the voices that can read answers aloud, and lets the user make a copy of their own. */
export default function VoicePickerPage({ model }: PageProps<"/select_voice", SelectVoiceViewModel>) {
  const text = useTexts();
  const page = usePage();
  const isLoading = useNotifier(model, ({ isLoading }) => isLoading);
  const ownVoices = useNotifier(model, ({ ownVoices }) => ownVoices);
  const builtInVoices = useNotifier(model, ({ builtInVoices }) => builtInVoices);
  const isSetting = model.scene === "settingPage";

  async function openVoiceClone() {
    // A playing sample would otherwise go on under the sheet.
    model.stopPlayingAudio();
    const { showVoiceCloneSheet } = await import("./clone/showVoiceCloneSheet");
    // There are two ways to hear of a new voice. The callback just reloads the lists, whereas a
    // voice that the sheet returns is also selected and played.
    const voice = await showVoiceCloneSheet(() => {
      if (model.disposed) return;
      showToast(text("cloneSucceeded"));
      void model.loadVoices();
    });
    // The page may have been closed while the sheet was open, and a sheet that returns no voice
    // changes nothing.
    if (!voice || model.disposed) return;
    showToast(text("cloneSucceeded"));
    await model.adoptClonedVoice(voice);
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: only once, when the page opens
  useEffect(() => {
    if (model.scene === "homePage") void openVoiceClone();
  }, [model]);

  // An empty list gives `false`, which React doesn't draw, so no heading stands over an empty
  // card.
  const card = (title: string, voices: readonly VoiceSelection[]) =>
    voices.length > 0 && (
      <>
        <SectionHeading text={title} />
        <SettingsCard choiceOf={title}>
          {voices.map((voice) => (
            <VoiceRow key={voice.uid} voice={voice} model={model} />
          ))}
        </SettingsCard>
      </>
    );
  // In the settings the tap has already stored the choice, so there is nothing to hand back.
  const done = !isSetting && (
    <TapOpacity className={styles.done} onTap={() => page.close(model.selected)}>
      {text("done")}
    </TapOpacity>
  );
  // Loading is checked first, because the lists are empty then too. If they are still empty
  // afterwards, that is shown as a failure with a retry. The clone button stays below in each of
  // the three cases.
  return (
    <AppPageFrame top={<TopBar title={text("voice")} actions={done} />}>
      {isLoading ? (
        <div className={styles.loading}>
          <Spinner />
        </div>
      ) : ownVoices.length + builtInVoices.length === 0 ? (
        <FailureView onRetry={() => model.loadVoices()} />
      ) : (
        <CardColumn>
          {card(text("myVoices"), ownVoices)}
          {card(text("systemVoices"), builtInVoices)}
          {isSetting && <p className={styles.hint}>{text("voiceOnlyForBots")}</p>}
        </CardColumn>
      )}
      <div className={styles.lowerBar} data-lower-bar>
        <AppPillButton
          label={text("cloneMyVoice")}
          icon={<Icon name="v3/line/chat_mic" size={20} />}
          size="large"
          width="100%"
          onTap={openVoiceClone}
        />
      </div>
    </AppPageFrame>
  );
}
