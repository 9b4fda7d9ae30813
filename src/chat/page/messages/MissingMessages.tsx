/*
 * Says that loading failed and offers to call loadMessages on the current chat again. It holds no
 * state, so neither the progress nor the outcome of a retry is drawn here.
 */
import { useTexts } from "../../../l10n/useTexts";
import { AppPillButton } from "../../../ui/controls/AppPillButton";
import { useChat } from "../CurrentChat";
import styles from "./MissingMessages.module.css";

/** The conversation is on the service, which can't be reached. */
export function MissingMessages() {
  const text = useTexts();
  const chat = useChat();
  return (
    <div className={styles.missing}>
      <p>{text("loadFailed")}</p>
      <AppPillButton label={text("retry")} type="secondary" onTap={() => chat.loadMessages()} />
    </div>
  );
}
