/*
 * Lays out the caller's content above a pair of buttons, each described by a plain ShareAction
 * object. The panel holds no state: the caller says through `onTap` and `busy` what can be tapped
 * and what is running.
 */
import type { ReactNode } from "react";
import { ButtonPair } from "../../ui/controls/ButtonPair";
import { Spinner } from "../../ui/controls/Spinner";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import { Tappable } from "../../ui/touch/Tappable";
import styles from "./SharePanel.module.css";

interface ShareAction {
  readonly icon: IconName;
  readonly label: string;
  /** Without it the button takes no tap. */
  readonly onTap: (() => unknown) | undefined;
  /**
   * Independent of `onTap`: a busy button shows a spinner in place of its icon and ignores taps,
   * even when it has an onTap.
   */
  readonly busy?: boolean;
}

interface SharePanelProps {
  /** Above the buttons. */
  children: ReactNode;
  first: ShareAction;
  second: ShareAction;
}

/** Two ways to pass something on, side by side at the bottom. */
export function SharePanel({ children, first, second }: SharePanelProps) {
  return (
    <div className={styles.panel} data-lower-bar="">
      {children}
      <div className={styles.buttons}>
        <ButtonPair>
          <ShareButton {...first} className={styles.first} />
          <ShareButton {...second} className={styles.second} />
        </ButtonPair>
      </div>
    </div>
  );
}

/**
 * Disabled depends on a missing onTap alone, so a busy button isn't disabled by being busy; the
 * check inside the tap handler stops a second run.
 */
function ShareButton({ icon, label, onTap, busy = false, className }: ShareAction & { className: string | undefined }) {
  return (
    <Tappable
      className={`${styles.button} ${className}`}
      disabled={!onTap}
      aria-busy={busy || undefined}
      onTap={() => (busy ? undefined : onTap?.())}
    >
      {busy ? <Spinner size={20} stroke={2} color="currentColor" /> : <Icon name={icon} size={20} />}
      <span>{label}</span>
    </Tappable>
  );
}
