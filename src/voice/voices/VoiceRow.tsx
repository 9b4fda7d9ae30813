/*
 * Draws one voice as a row that can be chosen, with a menu for renaming and deleting unless the
 * voice is built in. The row keeps no state of its own: it derives what it shows from the shared
 * model, and taps go back to that model. Renaming and deleting first wait for a dialog, and reach
 * the model only if the user answers it.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { deleteText, text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { askText } from "../../ui/overlay/askText";
import { Menu, type MenuItem } from "../../ui/overlay/Menu";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { showPopover } from "../../ui/overlay/showPopover";
import { Icon } from "../../ui/theme/Icon";
import type { VoiceSelection } from "../routes";
import type { SelectVoiceViewModel } from "./SelectVoiceViewModel";
import { VoiceAvatar } from "./VoiceAvatar";
import styles from "./VoiceRow.module.css";

interface VoiceRowProps {
  voice: VoiceSelection;
  model: SelectVoiceViewModel;
}

/** A tap chooses the voice and plays its sample. */
export function VoiceRow({ voice, model }: VoiceRowProps) {
  const texts = useTexts();
  // Compared by uid, so a voice stays chosen when its name differs from that in the selection.
  const isChosen = useNotifier(model, ({ selected }) => selected.uid === voice.uid);
  // The model has a single play state, which belongs to the selected voice. Without the check,
  // every row's avatar would show the sample playing.
  const playState = useNotifier(model, (model) => (isChosen ? model.playState : "idle"));
  const items: MenuItem[] = [
    { label: texts("renameVoice"), icon: "v3/line/bot_edit", onTap: () => rename(model, voice) },
    "line",
    {
      label: deleteText(),
      icon: "v3/line/delete",
      color: "var(--colorPair_FF4747_BC4341)",
      onTap: () => confirmDelete(model, voice),
    },
  ];
  return (
    <div className={styles.row}>
      <ChoiceRow
        title={voice.name}
        leading={<VoiceAvatar voice={voice} playState={playState} />}
        chosen={isChosen}
        onTap={() => model.select(voice)}
      />
      {!voice.isBuiltIn && (
        <TapOpacity
          className={styles.more}
          ariaLabel={texts("more")}
          onTap={({ currentTarget }) =>
            showPopover(currentTarget, <Menu items={items} card />, { tag: "VoiceActionAttachMenuTag" })
          }
        >
          <Icon name="v3/line/action_more" size={20} />
        </TapOpacity>
      )}
    </div>
  );
}

/**
 * The dialog starts with the present name and takes at most 100 characters.
 */
async function rename(model: SelectVoiceViewModel, voice: VoiceSelection): Promise<void> {
  const name = await askText({
    title: text("renameVoice"),
    hint: text("nameLabel"),
    former: voice.name,
    maxLength: 100,
  });
  // An empty answer leaves the old name, just as a missing one does.
  if (name) await model.renameVoice(voice, name);
}

async function confirmDelete(model: SelectVoiceViewModel, voice: VoiceSelection): Promise<void> {
  const isConfirmed = await showConfirmDialog({
    title: text("deleteConfirm"),
    content: text("deleteVoiceExplanation", { name: voice.name }),
    confirmText: text("deleteButton"),
  });
  // The model is touched only after a yes, so dismissing the dialog changes nothing.
  if (isConfirmed) await model.deleteVoiceAndReset(voice);
}
