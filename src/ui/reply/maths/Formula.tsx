import { type ComponentType, lazy, Suspense } from "react";
import { focusWhileScrollable } from "../focusWhileScrollable";
import styles from "./Formula.module.css";

interface FormulaProps {
  tex: string;
  /** Stands on a line of its own. */
  display: boolean;
}

const DrawnFormula = lazy<ComponentType<FormulaProps>>(() =>
  import("./DrawnFormula").catch(() => ({ default: ({ tex }) => tex })),
);

/** Maths in a text. Its source is there for `copyFormulas`. */
export function Formula({ tex, display }: FormulaProps) {
  return (
    <span ref={display ? focusWhileScrollable : null} className={display ? styles.display : styles.inline} dir="ltr">
      <span className={styles.source}>{tex}</span>
      <Suspense fallback={null}>
        <DrawnFormula tex={tex} display={display} />
      </Suspense>
    </span>
  );
}
