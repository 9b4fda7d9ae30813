import type { ReactNode } from "react";
import { services } from "../foundation/services";
import { useNotifier } from "../foundation/useNotifier";
import styles from "./HiddenInTemporaryChat.module.css";
import { TemporaryChatNotice } from "./TemporaryChatNotice";

interface HiddenInTemporaryChatProps {
  /** Stands above the notice and scrolls along with it. */
  above?: ReactNode;
  children: ReactNode;
}

/** Around a list of conversations. As long as temporary chat is on, the notice takes its place. */
export function HiddenInTemporaryChat({ above, children }: HiddenInTemporaryChatProps) {
  const isOn = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  if (!isOn) return children;
  return (
    <div className={styles.area}>
      {above}
      <div className={styles.notice}>
        <TemporaryChatNotice />
      </div>
    </div>
  );
}
