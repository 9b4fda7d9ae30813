import { useTexts } from "../../l10n/useTexts";
import { Icon } from "../../ui/theme/Icon";
import styles from "./HomeGreeting.module.css";

/** In place of the conversations, for somebody who has none yet. */
export function HomeGreeting() {
  const text = useTexts();
  return (
    <div className={styles.greeting}>
      <Icon name="v3/logo/tessor_new" size={56} />
      <h2 className={styles.headline}>{text("howCanIHelp")}</h2>
      <p className={styles.explanation}>{text("chatAboutAnything")}</p>
    </div>
  );
}
