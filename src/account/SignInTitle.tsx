import { useLayoutEffect, useRef } from "react";
import { useTexts } from "../l10n/useTexts";
import { useWindowSize } from "../ui/viewport";
import styles from "./SignInTitle.module.css";

const fullSize = 48;
/** The room for the cursor, in font sizes: its width, and its distance from the edge of the screen. */
const cursorSize = 1;

/** Two lines that appear one after the other, as if typed. Both get smaller when one doesn't fit. */
export function SignInTitle() {
  const text = useTexts();
  const { widthValue } = useWindowSize();
  const title = useRef<HTMLHeadingElement>(null);
  const lines = [text("allInOne"), text("aiAssistant")];
  useLayoutEffect(() => {
    const element = title.current!;
    element.style.fontSize = `${fullSize}px`;
    const widest = Math.max(...Array.from(element.children, (line) => line.clientWidth));
    // The line stands in the middle, so the cursor behind it needs its room on both sides.
    const withCursor = widest + 2 * cursorSize * fullSize;
    const share = Math.min(1, element.clientWidth / widest, widthValue / withCursor);
    element.style.fontSize = `${fullSize * share}px`;
  }, [...lines, widthValue]);
  return (
    <h1 ref={title} className={styles.title} style={{ fontSize: fullSize }}>
      {lines.map((words) => (
        <span key={words} className={styles.line}>
          <span className={styles.moving}>
            <span className={styles.shown}>
              <span className={styles.words}>{words}</span>
            </span>
            <i className={styles.cursor} />
          </span>
        </span>
      ))}
    </h1>
  );
}
