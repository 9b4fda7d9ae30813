import { useLayoutEffect, useRef } from "react";
import { useTexts } from "../l10n/useTexts";
import { useWindowSize } from "../ui/viewport";
import styles from "./SignInTitle.module.css";

const fullSize = 48;

/** The two lines write themselves, one after the other. Both get smaller where one wouldn't fit. */
export function SignInTitle() {
  const text = useTexts();
  const { widthValue } = useWindowSize();
  const title = useRef<HTMLHeadingElement>(null);
  const lines = [text("allInOne"), text("aiAssistant")];
  // biome-ignore lint/correctness/useExhaustiveDependencies: other words or another window need another size
  useLayoutEffect(() => {
    const element = title.current!;
    element.style.fontSize = `${fullSize}px`;
    const widest = Math.max(...Array.from(element.children, (line) => line.clientWidth));
    const share = Math.min(1, element.clientWidth / widest);
    element.style.fontSize = `${fullSize * share}px`;
  }, [...lines, widthValue]);
  return (
    <h1 ref={title} className={styles.title} style={{ fontSize: fullSize }}>
      {lines.map((words) => (
        <span key={words} className={styles.line}>
          <span className={styles.words}>{words}</span>
          <span className={styles.track}>
            <i className={styles.cursor} />
          </span>
        </span>
      ))}
    </h1>
  );
}
