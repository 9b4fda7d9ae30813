import type { ReactNode } from "react";
import { useWindowSize } from "../../ui/viewport";
import styles from "./GenerationBody.module.css";

interface GenerationBodyProps {
  /** What was made, or what stands in its place. */
  result: ReactNode;
  /** They make room for the result while somebody types. */
  options?: ReactNode;
  /** The field for the words. */
  children: ReactNode;
}

/**
 * The body of the pages that make something of words: the result, and below it what it is made of. On a phone held
 * sideways they stand side by side.
 */
export function GenerationBody({ result, options, children }: GenerationBodyProps) {
  const { height, widthValue, heightValue } = useWindowSize();
  const isSideways = height === "compact" && widthValue > heightValue;
  return (
    <div className={styles.body} data-sideways={isSideways || undefined}>
      <div className={styles.result}>{result}</div>
      <div className={styles.panel} data-lower-bar={isSideways ? undefined : true}>
        <div className={styles.options}>{options}</div>
        <div className={styles.words} data-lower-bar={isSideways || undefined}>
          {children}
        </div>
      </div>
    </div>
  );
}
