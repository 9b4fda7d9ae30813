import { useState } from "react";
import { Tappable } from "../../../src/ui/touch/Tappable";
import { Button, SamplePage } from "./samplePages";
import styles from "./samplePages.module.css";

/** Small targets, alone and side by side, and a list to scroll by its buttons. */
export function TouchPage() {
  const [taps, setTaps] = useState<readonly string[]>([]);
  const dot = (name: string) => (
    <Tappable className={styles.dot} ariaLabel={name} onTap={() => setTaps((before) => [...before, name])} />
  );
  return (
    <SamplePage title="Touch">
      <p>Taps: {taps.join(" ")}</p>
      <div className={styles.dots}>{dot("alone")}</div>
      <div className={styles.dots}>
        {dot("left")}
        {dot("right")}
      </div>
      {["a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l", "m", "n"].map((name) => (
        <Button key={name} label={name} onTap={() => setTaps((before) => [...before, name])} />
      ))}
    </SamplePage>
  );
}
