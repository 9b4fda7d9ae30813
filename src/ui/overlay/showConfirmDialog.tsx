/*
 * Shows a centred dialog with a confirm and a cancel button and a close cross, and answers through
 * a promise. `showConfirmDialog` hands the options on to the component and returns the promise of
 * `showOverlay`; the component finds its own overlay by `useOverlay` and settles that promise by
 * closing it. A tap on confirm answers true, while cancel and the cross answer undefined and
 * differ only in the callback that they run.
 */
import type { ReactNode } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { ValueStream } from "../../platform/ValueStream";
import { TapOpacity } from "../controls/TapOpacity";
import { Icon } from "../theme/Icon";
import { Tappable } from "../touch/Tappable";
import styles from "./showConfirmDialog.module.css";
import { showOverlay } from "./showOverlay";
import { useOverlay } from "./useOverlay";

const confirmDialogTag = "confirm_dialog_tag";

export interface ConfirmDialogOptions {
  title: string;
  onConfirm?: () => void;
  content?: string;
  /** Under the content. */
  children?: ReactNode;
  confirmText?: string;
  cancelText?: string;
  /** Colours of the theme; the confirm button is red and the other one grey unless they say otherwise. */
  confirmColor?: string;
  confirmTextColor?: string;
  cancelColor?: string;
  cancelTextColor?: string;
  onCancel?: () => void;
  onClose?: () => void;
  /** Enables the confirm button while it is true. */
  confirmEnabled?: ValueStream<boolean>;
}

/** Asks before something is done. Returns true when the user confirmed. */
export function showConfirmDialog(options: ConfirmDialogOptions): Promise<true | undefined> {
  return showOverlay<true>(<ConfirmDialog {...options} />, {
    tag: confirmDialogTag,
    place: "center",
    motion: "fade",
    mask: "var(--colorPair_000000a65_000000a65)",
    closesOnMask: false,
  });
}

/**
 * One stream for all dialogs that pass none: the hook below can't be called conditionally, so it
 * needs a stream each time, and a default made in the parameter list would be another object at
 * each drawing.
 */
const alwaysEnabled = new ValueStream(true);

function ConfirmDialog({
  title,
  onConfirm,
  content,
  children,
  confirmText,
  cancelText,
  confirmColor,
  confirmTextColor,
  cancelColor,
  cancelTextColor,
  onCancel,
  onClose,
  confirmEnabled = alwaysEnabled,
}: ConfirmDialogOptions) {
  const text = useTexts();
  const overlay = useOverlay();
  const enabled = useNotifier(confirmEnabled);
  // Builds the tap handler of all three ways out. Without a `result` the promise gives undefined,
  // so a caller can tell confirmed from not confirmed, but not cancel from the cross; for that
  // there are `onCancel` and `onClose`.
  const closeThen = (action?: () => void, result?: true) => () => {
    // Closing comes first, so an action that throws can't leave the dialog open, and one that
    // opens another overlay doesn't have it closed again.
    overlay.close(result);
    action?.();
  };
  return (
    <div className={styles.dialog}>
      <div className={styles.titleRow}>
        <h2 className={styles.title}>{title}</h2>
        <Icon name="v3/line/close" size={18} />
      </div>
      {content && <p className={styles.content}>{content}</p>}
      {children && <div className={styles.children}>{children}</div>}
      <div className={styles.buttons}>
        <TapOpacity
          className={styles.button}
          style={{ background: cancelColor, color: cancelTextColor }}
          onTap={closeThen(onCancel)}
        >
          {cancelText ?? text("commonCancel")}
        </TapOpacity>
        <TapOpacity
          className={`${styles.button} ${styles.confirm}`}
          style={{ background: confirmColor, color: confirmTextColor }}
          disabled={!enabled}
          onTap={closeThen(onConfirm, true)}
        >
          {confirmText ?? text("confirm")}
        </TapOpacity>
      </div>
      <Tappable className={styles.close} ariaLabel={text("commonClose")} onTap={closeThen(onClose)} />
    </div>
  );
}
