import type { ReactNode } from "react";
import { services } from "../foundation/services";
import { useNotifier } from "../foundation/useNotifier";
import styles from "./CoveredInTemporaryChat.module.css";
import { TemporaryChatNotice } from "./TemporaryChatNotice";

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
