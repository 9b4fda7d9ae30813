import type { ComponentProps } from "react";
import { Tappable } from "../touch/Tappable";
import styles from "./TapOpacity.module.css";

/** What nearly every tappable icon, row and text is made of: its content pales while it is pressed. */
export function TapOpacity({ className = "", ...button }: ComponentProps<typeof Tappable>) {
  return <Tappable {...button} className={`${styles.button} ${className}`} />;
}
