import { useLayoutEffect, useRef } from "react";
import { useElementSize } from "../../ui/controls/useElementSize";
import styles from "./FittedTranslationText.module.css";
import { fittingFontSize } from "./fittingFontSize";

interface FittedTranslationTextProps {
  text: string;
  /** The text still grows, so its end is kept in view. */
  grows: boolean;
}

/** Shows a text in type that is as large as fits. What doesn't fit at the smallest size scrolls. */
export function FittedTranslationText({ text, grows }: FittedTranslationTextProps) {
  const [box, { width, height }] = useElementSize<HTMLDivElement>();
  const words = useRef<HTMLParagraphElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text and the width change what is measured
  useLayoutEffect(() => {
    const { current: element } = words;
    if (!element || height === 0) return;
    const heightAt = (size: number) => {
      element.style.fontSize = `${size}px`;
      return element.offsetHeight;
    };
    heightAt(fittingFontSize(height, heightAt));
    box.current!.scrollTop = grows ? element.offsetHeight : 0;
  }, [text, grows, width, height]);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <div ref={box} className={styles.box} tabIndex={0}>
      <p ref={words} className={styles.text} dir="auto" aria-live="polite">
        {text}
      </p>
    </div>
  );
}
