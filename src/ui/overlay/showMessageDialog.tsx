import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../controls/TapOpacity";
import styles from "./showMessageDialog.module.css";
import { dismissOverlay, showOverlay } from "./showOverlay";

interface MessageDialogAction {
  /** "OK", and "Cancel" for the first of two, unless given. */
  text?: string;
  onTap?: () => void;
}

export interface MessageDialogOptions {
  tag: string;
  title: string;
  content: string;
  /** One or two, the weaker one first. */
  actions: readonly [MessageDialogAction] | readonly [MessageDialogAction, MessageDialogAction];
  /** Whether a tap on an action closes the dialog, as it does by default. */
  autoDismiss?: boolean;
}

/** Tells the user something that needs an answer: neither "back" nor a tap beside it closes it. */
export function showMessageDialog(options: MessageDialogOptions): void {
  showOverlay(<MessageDialog {...options} />, {
    tag: options.tag,
    place: "center",
    duration: 0,
    mask: "rgb(0 0 0 / 45%)",
    closesOnMask: false,
    keepsOnBack: true,
  });
}

function MessageDialog({ tag, title, content, actions, autoDismiss = true }: MessageDialogOptions) {
  const text = useTexts();
  const labels = actions.length === 1 ? [text("commonOk")] : [text("commonCancel"), text("commonOk")];
  return (
    <div className={styles.dialog}>
      <div className={styles.message}>
        <h2 className={styles.title}>{title}</h2>
        <p className={styles.content}>{content}</p>
      </div>
      <div className={styles.actions}>
        {actions.map((action, index) => (
          <TapOpacity
            key={labels[index]}
            className={styles.action}
            onTap={() => {
              if (autoDismiss) dismissOverlay(tag);
              action.onTap?.();
            }}
          >
            {action.text || labels[index]}
          </TapOpacity>
        ))}
      </div>
    </div>
  );
}
