/*
 * Lets the bot's capabilities be switched in a sheet and keeps the form's model in step with them.
 * Each switch goes into the edits at once, after a question if the model is basic. The model
 * itself changes only after the sheet has closed. The list redraws from the form's toolData, so an
 * edit reaches it through the view model.
 */
import { ModelLevelEnum } from "../../data/records/ModelInfo";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { CapabilityList } from "./CapabilityList";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { type Capability, capabilitiesOf, hasCapability } from "./capabilities";

/** Lets the user switch the capabilities of the bot in the form. */
export async function showBotCapabilities(editor: CreateBotViewModel): Promise<void> {
  // Waiting for the sheet to close means that only the final switches count: a capability turned
  // on and off again doesn't cost the user their basic model.
  await showAppSheet(<FormCapabilities editor={editor} />, {
    title: text(editor.isPersona ? "customSkills" : "skills"),
  });
  const isAnyOn = capabilitiesOf(editor.bot.uid).some((each) => hasCapability(editor.form.toolData ?? {}, each));
  // The first advanced model is taken. If the list is missing or empty, `better` is undefined and
  // the model stays.
  const [better] = services.appConfigManager.customBotModelList.value?.advance ?? [];
  if (isAnyOn && better && hasBasicModel(editor)) editor.edit({ useModel: better.useModel });
}

function FormCapabilities({ editor }: { editor: CreateBotViewModel }) {
  const toolData = useNotifier(editor, ({ form }) => form.toolData);

  async function turn({ uid }: Capability, on: boolean) {
    // Only switching on asks. Nothing here changes the model while the sheet is open, so the next
    // capability turned on asks again.
    if (on && hasBasicModel(editor) && !(await confirmOtherModel())) return;
    // The earlier switches are spread in first because this passes the whole set, and the new one
    // comes last so that it wins over an older entry for the same uid.
    editor.edit({ capabilities: { ...editor.edits.capabilities, [uid]: on } });
  }
  return <CapabilityList botUid={editor.bot.uid} toolData={toolData} onSwitch={turn} />;
}

/** Basic models can't use skills. That doesn't matter for the persona, which has more than one model. */
function hasBasicModel({ isPersona, model }: CreateBotViewModel): boolean {
  // A model that isn't known counts as not basic.
  return !isPersona && model?.level === ModelLevelEnum.basic;
}

function confirmOtherModel(): Promise<true | undefined> {
  return showConfirmDialog({
    title: text("switchModelTitle"),
    content: text("skillSelectionSwitchesModel"),
    confirmColor: "var(--colorBrandFill)",
  });
}
