import { useLayoutEffect, useRef } from "react";
import { drawFormula } from "./drawFormula";
import styles from "./Formula.module.css";
import { runWithinFrame } from "./runWithinFrame";

/** A chunk of its own: whoever shows no maths loads nothing of it. */
export default function DrawnFormula({ tex, display }: { tex: string; display: boolean }) {
  const place = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => runWithinFrame(() => drawFormula(tex, display, place.current!)), [tex, display]);
  return <span ref={place} className={styles.drawn} />;
}
