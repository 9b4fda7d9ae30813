import { type ReactNode, useLayoutEffect, useRef } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import styles from "./GalleryPreviewFrame.module.css";

interface GalleryPreviewFrameProps {
  /** What is shown, for a screen reader. */
  label: string;
  /** Without it nothing can be made of what is shown. */
  onMakeSame?: (() => void) | undefined;
  /** The picture or video. */
  children: ReactNode;
}

/** What others made, large over the page below, with the way to make the same. */
export function GalleryPreviewFrame({ label, onMakeSame, children }: GalleryPreviewFrameProps) {
  const text = useTexts();
  const page = usePage();
  const frame = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => frame.current?.focus({ preventScroll: true }), []);
  return (
    <div ref={frame} className={styles.page} tabIndex={-1} role="dialog" aria-modal="true" aria-label={label}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: a short cut for fingers */}
      <div className={styles.veil} onClick={() => page.back()} />
      {children}
      <SizedAssetIcon
        name="v5/line/close"
        ariaLabel={text("commonClose")}
        iconSize={24}
        boxSize={40}
        className={styles.close}
        onTap={() => page.back()}
      />
      {onMakeSame && (
        <TapOpacity className={styles.same} onTap={onMakeSame}>
          <Icon name="v5/line/magic_pen" size={20} />
          {text("generateMine")}
        </TapOpacity>
      )}
    </div>
  );
}
