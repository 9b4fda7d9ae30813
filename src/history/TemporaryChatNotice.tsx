/*
 * Shows a sign, a sentence and a button that switches temporary chat off. It doesn't hide itself:
 * the wrappers around the lists watch the same service and drop the notice once the mode has
 * ended.
 */
import { services } from "../foundation/services";
import { useTexts } from "../l10n/useTexts";
import { TapOpacity } from "../ui/controls/TapOpacity";
import { Icon } from "../ui/theme/Icon";
import styles from "./TemporaryChatNotice.module.css";

/** Says why there is no history, and ends temporary chat. */
export function TemporaryChatNotice() {
  const text = useTexts();
  return (
    <div className={styles.notice}>
      <span className={styles.sign}>
        <Icon name="v5/line/temporary_off" size={54} />
      </span>
      <p>{text("temporaryChatNoHistory")}</p>
      <TapOpacity className={styles.exit} onTap={() => services.temporaryChat.setTemporaryChat(false)}>
        {text("exitTemporaryChat")}
      </TapOpacity>
    </div>
  );
}
