/*
 * Draws the overlays above the pages and decides which layer can be used. The list comes from the
 * shared `overlays`, and the topmost open entry that blocks touches becomes the modal one: it gets
 * the focus, while the pages and the other blocking entries are hidden from screen readers. Closed
 * entries are still drawn until the stack drops them, so that their way out can be seen.
 */
import { type CSSProperties, memo, type ReactNode, useEffect, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { afterFrame } from "../../platform/frames";
import { useDialogName } from "../useDialogName";
import { useLayerFocus } from "../useLayerFocus";
import { AnchoredPanel, loadPlacer } from "./AnchoredPanel";
import type { OverlayEntry } from "./OverlayEntry";
import styles from "./OverlayLayer.module.css";
import { defaultDuration } from "./OverlayStack";
import { overlays } from "./showOverlay";
import { ToastView } from "./ToastView";
import { CurrentOverlay } from "./useOverlay";

/** Stands around the app's pages and draws all that lies above them. */
export function OverlayLayer({ children }: { children: ReactNode }) {
  const drawn = useNotifier(overlays, ({ drawn }) => drawn);
  // With a dialog, a menu on its way out and a tip that lets touches through, from bottom to top,
  // this is the dialog.
  const modal = drawn.findLast(({ entry, closed }) => !closed && !entry.options.touchThrough)?.entry;
  const [inert, setInert] = useState(false);
  useEffect(() => afterFrame(() => void loadPlacer().catch(() => {})), []);
  // Not before the movement ends: to make a long page inert takes time, and the mask keeps touches away meanwhile.
  useEffect(() => {
    // The pages become usable as soon as the last modal entry closes, not after its way out. When
    // one modal entry follows another, `inert` keeps its value and only the timer starts anew.
    if (!modal) return setInert(false);
    const timer = setTimeout(() => setInert(true), modal.options.duration ?? defaultDuration);
    return () => clearTimeout(timer);
  }, [modal]);
  return (
    <>
      <div {...useLayerFocus(!modal)} className={styles.below} inert={inert && !!modal} aria-hidden={!!modal}>
        {children}
      </div>
      {drawn.map(({ entry, closed }) => (
        <Overlay key={entry.id} entry={entry} closed={closed} focused={entry === modal} />
      ))}
      <ToastView />
    </>
  );
}

interface OverlayProps {
  entry: OverlayEntry;
  closed: boolean;
  /** The topmost of those that hold the focus. */
  focused: boolean;
}

const Overlay = memo(function Overlay({ entry, closed, focused }: OverlayProps) {
  const { options, content } = entry;
  const { anchor, placing, closesOnMask = true, touchThrough = false } = options;
  // Blur and closing by a tap both sit on the mask element, so an entry that lets touches through
  // has neither unless it names a mask.
  const mask = options.mask ?? (touchThrough ? undefined : "rgb(0 0 0 / 46%)");
  // A place wins over an anchor: an entry with an anchor and the place "top" stands at the top
  // edge and slides by default, one with the anchor alone stands beside it and scales.
  const place = options.place ?? (anchor ? "anchor" : "bottom");
  const edge = place === "top" || place === "bottom";
  const blur = options.blur ? `blur(${options.blur}px)` : undefined;
  const focus = useLayerFocus(focused);
  useDialogName(focus.ref, options.label);
  const panel = (
    <div
      ref={focus.ref}
      {...(touchThrough ? {} : { ...focus, role: "dialog", "aria-modal": true })}
      className={styles.panel}
      data-motion={options.motion ?? (edge ? "slide" : "scale")}
    >
      <CurrentOverlay value={entry}>{content}</CurrentOverlay>
    </div>
  );
  return (
    <div
      className={styles.overlay}
      style={{ "--duration": `${options.duration ?? defaultDuration}ms` } as CSSProperties}
      data-place={place}
      data-closed={closed || undefined}
      inert={closed || (!touchThrough && !focused)}
      aria-hidden={closed || (!touchThrough && !focused)}
    >
      {mask && (
        // biome-ignore lint/a11y/useKeyWithClickEvents: the Escape key does the same
        // biome-ignore lint/a11y/noStaticElementInteractions: a screen reader has "back"
        <div
          className={styles.mask}
          data-through={touchThrough || undefined}
          style={{ background: mask, backdropFilter: blur }}
          onClick={() => closesOnMask && entry.close()}
        />
      )}
      {anchor && place === "anchor" ? (
        <AnchoredPanel anchor={anchor} placing={placing}>
          {panel}
        </AnchoredPanel>
      ) : (
        panel
      )}
    </div>
  );
});
