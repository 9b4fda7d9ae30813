/*
 * Draws the rows of the bot form for the model, the visibility, the capabilities and the starters.
 * Each row takes the same view model, picks its value from it through useNotifier and, on a tap,
 * hands the view model to a function that opens a sheet. The rows write nothing themselves: what a
 * sheet edits comes back to them through the view model.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { publishStateOf } from "./BotData";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { capabilitiesOf, hasCapability } from "./capabilities";
import { showBotCapabilities } from "./showBotCapabilities";
import { showBotModelPicker } from "./showBotModelPicker";
import { showStartersEditor } from "./showStartersEditor";
import { showVisibilityChooser, visibilities } from "./showVisibilityChooser";

interface RowProps {
  editor: CreateBotViewModel;
}

/** The model that writes the bot's answers. */
export function BotModelRow({ editor }: RowProps) {
  const text = useTexts();
  const model = useNotifier(editor, (each) => each.model?.name);
  // Someone who can edit gets the row even without a model, as they can still pick one. Without
  // the right to edit, a known model is shown with no tap handler, and an unknown one leaves no
  // row.
  if (!model && !editor.canEdit) return null;
  return (
    <SettingsRow
      icon="v3/line/planet"
      iconInBox
      title={text("botModel")}
      value={model}
      onTap={editor.canEdit ? () => showBotModelPicker(editor) : undefined}
    />
  );
}

/** Who may use the bot. */
export function BotVisibilityRow({ editor }: RowProps) {
  const text = useTexts();
  // publishStateOf turns the form's access fields into one state, which is the key into
  // visibilities.
  const visibility = useNotifier(editor, ({ form }) => publishStateOf(form));
  return (
    <SettingsRow
      icon="v3/line/view"
      iconInBox
      title={text("botPermissions")}
      value={text(visibilities[visibility].value)}
      onTap={() => showVisibilityChooser(editor)}
    />
  );
}

/** What the bot can do besides writing. */
export function BotCapabilitiesRow({ editor }: RowProps) {
  const text = useTexts();
  // One capability that is on is enough for "enabled". Only those offered for this uid count, and
  // a form without toolData is checked as an empty object.
  const isAnyOn = useNotifier(editor, ({ form, bot }) =>
    capabilitiesOf(bot.uid).some((capability) => hasCapability(form.toolData ?? {}, capability)),
  );
  // The persona's sheet opens even when canEdit is false. For other bots the row then can't be
  // tapped.
  const { canEdit, isPersona } = editor;
  return (
    <SettingsRow
      icon="v3/line/normal_knownlege"
      iconInBox
      title={text("skills")}
      value={text(isAnyOn ? "enabled" : "disabled")}
      onTap={canEdit || isPersona ? () => showBotCapabilities(editor) : undefined}
    />
  );
}

/** What people could ask the bot first. */
export function BotStartersRow({ editor }: RowProps) {
  const text = useTexts();
  // A form without enableExample counts as on, the same default that the starters editor uses.
  const isOn = useNotifier(editor, ({ form }) => form.enableExample ?? true);
  // The starters editor copies the form's questions once, when it opens, so a tap has to wait
  // until the view model knows them.
  const isKnown = useNotifier(editor, (each) => each.isKnown("exampleList"));
  return (
    <SettingsRow
      icon="v3/line/message"
      iconInBox
      title={text("suggestedReply")}
      value={text(isOn ? "enabled" : "disabled")}
      onTap={isKnown ? () => showStartersEditor(editor) : undefined}
    />
  );
}
