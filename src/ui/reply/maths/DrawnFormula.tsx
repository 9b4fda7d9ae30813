import { useLayoutEffect, useRef } from "react";
import { drawFormula } from "./drawFormula";
import styles from "./Formula.module.css";
import { runWithinFrame } from "./runWithinFrame";

/** A chunk of its own, which loads only where there is maths. */
export default function DrawnFormula({ tex, display }: { tex: string; display: boolean }) {
  const place = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => {
    const drawn = place.current!;
    drawn.ariaBusy = "true"; // a picture of the text waits for it
    return runWithinFrame(() => {
      drawFormula(tex, display, drawn);
      drawn.ariaBusy = null;
    });
  }, [tex, display]);
  return <span ref={place} className={styles.drawn} />;
}
