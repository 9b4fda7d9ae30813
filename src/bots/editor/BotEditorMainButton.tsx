/*
 * The foot of the bot editor, with one button that either saves or loads again, depending on the
 * editor's loading state. A save goes through `saveForm`, and its result decides where the user
 * goes next: back to the page below, or into a chat with the bot.
 */
import { logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { usePage } from "../../ui/pages/usePage";
import styles from "./BotEditorMainButton.module.css";
import { EditBotFrom, EditBotType } from "./BotEditorRequest";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { saveForm } from "./saveForm";

/** Saves the bot. If the bot couldn't be loaded, the button loads it again instead. */
export function BotEditorMainButton({ editor }: { editor: CreateBotViewModel }) {
  const text = useTexts();
  const page = usePage();
  const isSaving = useNotifier(editor, (each) => each.isSaving);
  const hasFailed = useNotifier(editor, ({ loading }) => loading === "failed");
  // Chooses only the message. Retry is offered for a deleted bot as well.
  const isDeleted = useNotifier(editor, (each) => each.isDeleted);
  // A name of blanks alone, such as "  ", trims to "" and keeps the button disabled.
  const hasName = useNotifier(editor, ({ form }) => form.name.trim() !== "");

  async function save() {
    const bot = await saveForm(editor);
    // Without a bot there is nothing to open, so the user stays on the form. The editor may also
    // have been disposed during the wait, and then moving on would disturb whatever page the user
    // has gone to.
    if (!bot || editor.disposed) return;
    if (editor.isPersona || editor.from === EditBotFrom.chatPage) page.close();
    else {
      logInfo("CreateBotViewModel", "createBot success and chat with this bot");
      void services.openChat({ botUid: bot.uid, bot, isNewBot: true, replace: true });
    }
  }
  return (
    <div className={styles.foot}>
      {hasFailed && (
        <p className={styles.failure} role="alert">
          {text(isDeleted ? "botDeleted" : "networkErrorCheckConnection")}
        </p>
      )}
      {hasFailed ? (
        <AppPillButton label={text("retry")} type="secondary" size="large" width="100%" onTap={() => editor.load()} />
      ) : (
        <AppPillButton
          label={text(editor.type === EditBotType.newBot ? "createBot" : "save")}
          size="large"
          width="100%"
          busy={isSaving}
          disabled={!hasName}
          onTap={save}
        />
      )}
    </div>
  );
}
