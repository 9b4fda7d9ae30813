/*
 * Lets the user fill in a new or existing bot from its name alone. A tap hands the shared editor
 * to `autoCreate`, and the button stays disabled and shows its busy label until that call settles.
 */
import { useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./AiGenerateButton.module.css";
import { autoCreate } from "./autoCreate";
import type { CreateBotViewModel } from "./CreateBotViewModel";

/** Has the service write the bot's texts and draw its picture. Only the name has to be there. */
export function AiGenerateButton({ editor }: { editor: CreateBotViewModel }) {
  const text = useTexts();
  const [isBusy, setBusy] = useState(false);
  // A running save blocks generation through the editor, while `isBusy` covers only this button's
  // own run.
  const canCreate = useNotifier(editor, ({ form, isSaving }) => form.name !== "" && !isSaving);

  async function create() {
    setBusy(true);
    await autoCreate(editor);
    setBusy(false);
  }
  return (
    <TapOpacity className={styles.create} disabled={!canCreate || isBusy} aria-busy={isBusy} onTap={create}>
      <Icon name="v3/line/edit" size={14} />
      {text(isBusy ? "generating" : "botAutoCreate")}
    </TapOpacity>
  );
}
