import type { ReactNode } from "react";
import { services } from "../foundation/services";
import { useNotifier } from "../foundation/useNotifier";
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

/** Around a list of conversations: as long as temporary chat is on, the notice covers it, and nothing in it can be reached. */
export function CoveredInTemporaryChat({ children }: { children: ReactNode }) {
  const isOn = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  return (
    <div className={styles.area}>
      <div className={styles.covered} inert={isOn}>
        {children}
      </div>
      {isOn && (
        <div className={styles.cover}>
          <TemporaryChatNotice />
        </div>
      )}
    </div>
  );
}
