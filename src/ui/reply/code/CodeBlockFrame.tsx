/*
 * Draws the header of a code block, with its buttons, above whatever content it is given. It keeps
 * no state: the caller decides which view is shown, passes that view as the children, and learns
 * of taps through the callbacks.
 */
import type { ReactNode } from "react";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../controls/TapOpacity";
import { Icon } from "../../theme/Icon";
import type { IconName } from "../../theme/icons";
import styles from "./CodeBlockFrame.module.css";

interface CodeBlockFrameProps {
  previewable: boolean;
  /**
   * Picks the toggle's icon and word, which name the view that a tap leads to: while the picture
   * is shown, the button says "code". Without `previewable` it changes nothing.
   */
  previewShown: boolean;
  onToggle: () => void;
  onCopy: () => void;
  children: ReactNode;
}

export function CodeBlockFrame({ previewable, previewShown, onToggle, onCopy, children }: CodeBlockFrameProps) {
  const text = useTexts();
  return (
    <div className={styles.frame}>
      <div className={styles.header}>
        {previewable && (
          <HeaderButton
            icon={previewShown ? "v5/line/code" : "v3/line/view"}
            label={text(previewShown ? "code" : "preview")}
            onTap={onToggle}
          />
        )}
        <HeaderButton icon="v3/line/copy" label={text("copy")} onTap={onCopy} />
      </div>
      {children}
    </div>
  );
}

function HeaderButton({ icon, label, onTap }: { icon: IconName; label: string; onTap: () => void }) {
  return (
    <TapOpacity className={styles.button} onTap={onTap}>
      <Icon name={icon} size={16} className={styles.icon} />
      {label}
    </TapOpacity>
  );
}
