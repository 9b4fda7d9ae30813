/*
 * Surrounds its children with a gradient that the stylesheet gets as `--gradient`; the padding
 * keeps them clear of it.
 */
import type { CSSProperties, ReactNode } from "react";
import styles from "./GradientOutlineBorder.module.css";

interface GradientOutlineBorderProps {
  /** A CSS gradient. */
  gradient: string;
  /**
   * A plain number, to which React adds px, as with `radius`.
   */
  width?: number;
  radius?: number;
  children: ReactNode;
}

export function GradientOutlineBorder({ gradient, width = 1, radius = 0, children }: GradientOutlineBorderProps) {
  return (
    <div
      className={styles.outline}
      style={{ "--gradient": gradient, padding: width, borderRadius: radius } as CSSProperties}
    >
      {children}
    </div>
  );
}
