import type { ReactNode } from "react";
import { useElementSize } from "../useElementSize";
import { arrowRoom, bubblePath, bubbles } from "./bubblePath";
import styles from "./SpeechBubble.module.css";

const marginOf = { above: "marginBlockStart", below: "marginBlockEnd" } as const;

interface SpeechBubbleProps {
  border: keyof typeof bubbles;
  /** Another place for the middle of the arrow, in px from where the line of text begins. */
  arrowAt?: number;
  /** A CSS background. */
  background?: string;
  children: ReactNode;
  className?: string;
}

/** A box with an arrow that points at what it speaks of. */
export function SpeechBubble({ border, arrowAt, background, children, className = "" }: SpeechBubbleProps) {
  const [body, { width, height }] = useElementSize<HTMLDivElement>();
  const shape = bubbles[border];
  const clipPath = `path("${bubblePath(shape, width, height, arrowAt)}")`;
  return (
    <div ref={body} className={`${styles.bubble} ${className}`} style={{ [marginOf[shape.side]]: shape.arrowHeight }}>
      <div className={styles.shape} style={{ clipPath, background, insetBlock: -arrowRoom }} />
      {children}
    </div>
  );
}
