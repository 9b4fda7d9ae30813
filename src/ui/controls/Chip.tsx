import type { ComponentProps } from "react";
import styles from "./Chip.module.css";
import { TapOpacity } from "./TapOpacity";

/** One of a few short choices side by side. `aria-checked`, `aria-pressed` or `aria-selected` tells whether it is chosen. */
export function Chip(button: Omit<ComponentProps<typeof TapOpacity>, "className">) {
  return <TapOpacity {...button} className={styles.chip} />;
}
