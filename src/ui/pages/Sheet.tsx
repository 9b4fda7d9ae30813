import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from "react";
import { useDialogName } from "../useDialogName";
import styles from "./Sheet.module.css";
import { useDragToDismiss } from "./useDragToDismiss";
import { usePage } from "./usePage";

export interface SheetLook {
  /** A colour of the theme for the sheet's surface. */
  background?: string;
  /** What lies over the page below. */
  barrier?: "dark" | "faint" | "none";
  /** Of the two upper corners. */
  radius?: number;
  /** A share of the height below the status bar. Without it the sheet is as high as its content. */
  heightFactor?: number | undefined;
  /** Its name for a screen reader, where it shows no title. */
  label?: string | undefined;
}

interface SheetProps extends SheetLook {
  children: ReactNode;
}

/** The surface that comes up from the bottom. A tap beside it and a drag down close it, unless its content objects. */
export function Sheet({ background, barrier = "dark", radius = 24, heightFactor, label, children }: SheetProps) {
  const page = usePage();
  const surface = useRef<HTMLDivElement>(null);
  useDragToDismiss(surface, () => page.back());
  useDialogName(surface, label);
  useLayoutEffect(() => surface.current?.focus({ preventScroll: true }), []);
  const height = heightFactor === undefined ? "auto" : `${Math.min(Math.max(heightFactor, 0), 1) * 100}%`;
  const look = { "--surface": background, "--radius": `${radius}px`, "--height": height } as CSSProperties;
  return (
    <div className={styles.room} style={look}>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the Escape key does the same */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a screen reader has "back" */}
      <div className={styles.barrier} data-barrier={barrier} onClick={() => page.back()} />
      <div ref={surface} className={styles.surface} tabIndex={-1} role="dialog" aria-modal="true">
        {children}
      </div>
    </div>
  );
}
