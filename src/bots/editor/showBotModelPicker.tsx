/*
 * Opens a sheet with the basic and advanced models and puts the chosen one into the form's edits.
 * The sheet only closes with the tapped model as its result; what happens next is decided after
 * it. A basic model chosen while drawImage is on needs the user's consent and turns that
 * capability off, and other new choices are taken over at once.
 */
import { MissingList } from "../../chat/page/models/MissingList";
import { ModelIcon } from "../../chat/page/models/ModelIcon";
import { type ModelInfo, ModelLevelEnum } from "../../data/records/ModelInfo";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { drawImage, hasCapability } from "./capabilities";
import { SheetRows } from "./SheetRows";

/** Lets the user choose the model that writes the bot's answers. */
export async function showBotModelPicker(editor: CreateBotViewModel): Promise<void> {
  const chosen = await showAppSheet<ModelInfo>(<BotModelPickerSheet current={editor.model} />, {
    title: text("models"),
  });
  // Closing the sheet without a choice, or tapping the model that is already chosen, ends here
  // without an edit or a question.
  if (!chosen || chosen.key === editor.model?.key) return;
  const { useModel } = chosen;
  // Both must hold for the question: the new model is basic and drawImage is on in the form. An
  // advanced model is taken without asking.
  const loses = chosen.level === ModelLevelEnum.basic && hasCapability(editor.form.toolData ?? {}, drawImage);
  if (!loses) return editor.edit({ useModel });
  const isConfirmed = await showConfirmDialog({
    title: text("switchModelTitle"),
    content: text("skillModelSwitchTurnsOff"),
    confirmColor: "var(--colorBrandFill)",
  });
  // Model and capability go into one edit, so the form never holds the basic model with drawImage
  // still on. The false comes after the earlier switches and so overrides a true among them.
  // Without consent both stay as they were.
  if (isConfirmed) editor.edit({ useModel, capabilities: { ...editor.edits.capabilities, [drawImage.uid]: false } });
}

function BotModelPickerSheet({ current }: { current: ModelInfo | undefined }) {
  const texts = useTexts();
  const sheet = usePage();
  // A list that isn't there, or lacks one of the groups, is treated as empty.
  const { basic = [], advance = [] } = useNotifier(services.appConfigManager.customBotModelList) ?? {};
  if (!basic.length && !advance.length) return <MissingList text={texts("noModels")} />;
  // Groups without models are dropped, so no heading stands above an empty card: no basic and
  // three advanced models give one section.
  const groups = [
    { title: texts("standardModels"), models: basic },
    { title: texts("advancedModels"), models: advance },
  ].filter(({ models }) => models.length > 0);
  return (
    <SheetRows>
      {groups.map(({ title, models }) => (
        <section key={title}>
          <SectionHeading text={title} />
          <SettingsCard choiceOf={title}>
            {models.map((model) => (
              <ChoiceRow
                key={model.key}
                leading={<ModelIcon model={model} size={32} />}
                title={model.name}
                chosen={model.key === current?.key}
                onTap={() => sheet.close(model)}
              />
            ))}
          </SettingsCard>
        </section>
      ))}
    </SheetRows>
  );
}
