/*
 * Lets the user choose one subject by tap, swipe or arrow key. All three ways end in `select`,
 * which reports the choice through `onSelect`; the selection itself is the parent's and comes back
 * as `mode`. During a drag the strip is moved directly through its style, without rendering.
 */
import { type CSSProperties, type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import { useTexts } from "../../l10n/useTexts";
import { hapticImpact } from "../../platform/haptics";
import { arrowStep } from "../../ui/controls/arrowStep";
import { lineDirection } from "../../ui/lineDirection";
import { followDrag } from "../../ui/touch/followDrag";
import { Tappable } from "../../ui/touch/Tappable";
import type { MathScannerMode } from "./MathScannerMode";
import styles from "./ScannerModeSelector.module.css";
import { subjects } from "./subjects";

interface ScannerModeSelectorProps {
  mode: MathScannerMode;
  onSelect: (mode: MathScannerMode) => void;
}

/** How far a finger has to move to choose another subject, in px. */
const leastWay = 24;

/** The subjects in a strip. A tap, a swipe or an arrow key chooses another one. */
export function ScannerModeSelector({ mode, onSelect }: ScannerModeSelectorProps) {
  const text = useTexts();
  const strip = useRef<HTMLDivElement>(null);
  const selected = subjects.findIndex((subject) => subject.mode === mode);

  function select(index: number) {
    // An index beyond either end finds no subject, so a swipe or key there does nothing instead of
    // wrapping around.
    const next = subjects[index]?.mode;
    if (!next || next === mode) return;
    hapticImpact("light");
    onSelect(next);
  }
  // The drag is set up only once, after mounting. A plain function would keep the `selected` and
  // `mode` of that first render.
  const step = useEffectEvent((by: number) => select(selected + by));

  useEffect(() => {
    const element = strip.current!;
    return followDrag(element, {
      axis: "x",
      takes: () => true,
      onMove(way) {
        element.style.translate = `${way}px`;
      },
      onEnd(way) {
        element.style.removeProperty("translate");
        // A way of exactly 24 px isn't enough. At -40 px, `-Math.sign(way)` is 1, so the next
        // subject is chosen where `lineDirection` gives 1, and the previous one where it gives -1.
        if (Math.abs(way) > leastWay) step(-Math.sign(way) * lineDirection(element));
      },
    });
  }, []);

  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const next = selected + arrowStep(event);
    if (next === selected || !subjects[next]) return;
    // The buttons stand in the order of `subjects`, so one index fits both. The focus moves along
    // because the button left behind gets a `tabIndex` of -1.
    event.currentTarget.querySelectorAll("button")[next]?.focus();
    select(next);
  }
  return (
    <div ref={strip} className={styles.strip}>
      <div
        role="radiogroup"
        aria-label={text("tutoringSubject")}
        className={styles.modes}
        style={{ "--selected": selected } as CSSProperties}
        onKeyDown={onKeyDown}
      >
        {subjects.map((subject, index) => (
          <Tappable
            key={subject.mode}
            role="radio"
            aria-checked={index === selected}
            tabIndex={index === selected ? 0 : -1}
            className={styles.mode}
            onTap={() => select(index)}
          >
            {text(subject.label)}
          </Tappable>
        ))}
      </div>
    </div>
  );
}
