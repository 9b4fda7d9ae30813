/*
 * Writes the name of whatever was tapped or held into one growing line, so that the order and
 * number of touches can be read from the page. Above that line it shows the state of the keyboard,
 * with an input to bring it up.
 */
import { useState } from "react";
import { Tappable } from "../../../src/ui/touch/Tappable";
import { useLongPress } from "../../../src/ui/touch/useLongPress";
import { useKeyboard } from "../../../src/ui/viewport";
import { Button, SamplePage } from "./samplePages";
import styles from "./samplePages.module.css";

/** Small targets, alone and side by side, and a list to scroll by its buttons. */
export function TouchPage() {
  const [taps, setTaps] = useState<readonly string[]>([]);
  // Builds on the state before it, so two touches that come before the next render are both kept.
  const add = (name: string) => setTaps((before) => [...before, name]);
  const dot = (name: string) => <Tappable className={styles.dot} ariaLabel={name} onTap={() => add(name)} />;
  const held = useLongPress(() => add("held"));
  // This one goes on the element around the button that has `held`, so the line of taps tells
  // which of the two answered a long press.
  const heldAround = useLongPress(() => add("held around"));
  const { isOpen, height } = useKeyboard();
  return (
    <SamplePage title="Touch">
      <input aria-label="Text" />
      <p>{isOpen ? `Keyboard: ${height}` : "No keyboard"}</p>
      <p>Taps: {taps.join(" ")}</p>
      <div className={styles.dots}>{dot("alone")}</div>
      <div className={styles.dots}>
        {dot("left")}
        {dot("right")}
      </div>
      <div {...heldAround}>
        <Tappable {...held} className={styles.button} onTap={() => add("tapped")}>
          hold
        </Tappable>
      </div>
      {["a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l", "m", "n"].map((name) => (
        <Button key={name} label={name} onTap={() => add(name)} />
      ))}
    </SamplePage>
  );
}
