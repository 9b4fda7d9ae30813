import type { ReactNode } from "react";
import { Icon } from "../../ui/theme/Icon";
import styles from "./GuideCard.module.css";

interface GuideCardProps {
  /** Whether a hand points at the last row, as the place to tap. */
  isTapped?: boolean;
  children: ReactNode;
}

/** A part of the phone's own settings, drawn as it looks there. It's the same in both themes. */
export function GuideCard({ isTapped = false, children }: GuideCardProps) {
  return (
    <div className={styles.card}>
      {children}
      {isTapped && <Icon name="v3/other/chatscreen_guide_hand" size={40} className={styles.hand} />}
    </div>
  );
}

interface MockSettingsRowProps {
  label: string;
  value?: string;
  isChosen?: boolean;
}

export function MockSettingsRow({ label, value, isChosen = false }: MockSettingsRowProps) {
  return (
    <div className={styles.row}>
      <span className={styles.label}>{label}</span>
      {value}
      {isChosen ? (
        <Icon name="v3/line/check" size={16} className={styles.check} />
      ) : (
        <Icon name="v3/other/chatscreen_arrow_right" size={14} />
      )}
    </div>
  );
}
