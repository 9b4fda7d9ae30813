import type { ReactNode } from "react";
import { Icon } from "../../theme/Icon";
import { TapOpacity } from "../TapOpacity";
import styles from "./ChoiceRow.module.css";

interface ChoiceRowProps {
  title: string;
  /** Below the title. */
  detail?: ReactNode;
  chosen: boolean;
  /** Also called for the row that is chosen already. */
  onTap: () => unknown;
  /** Before the title: a flag, an icon. */
  leading?: ReactNode;
  /** Behind the title. */
  trailing?: ReactNode;
  /** The mark stands before the title, as in small menus. */
  markAtStart?: boolean;
}

/** One of several options, with a check mark when it is the chosen one. Its `SettingsCard` has `choiceOf`. */
export function ChoiceRow({ title, detail, chosen, onTap, leading, trailing, markAtStart = false }: ChoiceRowProps) {
  const mark = <span className={styles.mark}>{chosen && <Icon name="v3/line/check" size={20} />}</span>;
  return (
    <TapOpacity role="radio" aria-checked={chosen} className={styles.row} onTap={onTap}>
      {markAtStart && mark}
      {leading}
      <span className={styles.texts}>
        <span className={styles.title}>{title}</span>
        {detail !== undefined && <span className={styles.detail}>{detail}</span>}
      </span>
      {trailing}
      {!markAtStart && mark}
    </TapOpacity>
  );
}
