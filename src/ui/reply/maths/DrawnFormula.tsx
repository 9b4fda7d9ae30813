import katex from "katex";
import "katex/dist/katex.min.css";
import { useLayoutEffect, useRef } from "react";
import styles from "./Formula.module.css";
import { runWithinFrame } from "./runWithinFrame";

/** Only this part of the maths knows how to draw. It has a chunk of its own. */
export default function DrawnFormula({ tex, display }: { tex: string; display: boolean }) {
  const place = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => runWithinFrame(() => draw(tex, display, place.current!)), [tex, display]);
  return <span ref={place} className={styles.drawn} />;
}

function draw(tex: string, displayMode: boolean, place: HTMLElement): void {
  try {
    katex.render(tex, place, { displayMode, strict: "ignore", maxSize: 20 });
  } catch {
    place.textContent = tex;
  }
}
