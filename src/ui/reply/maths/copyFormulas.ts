import type { ClipboardEvent } from "react";
import styles from "./Formula.module.css";

/** Copies a selection with formulas as text that has their sources. */
export function copyFormulas(event: ClipboardEvent): void {
  const selection = getSelection()!;
  if (!selection.rangeCount || !selection.getRangeAt(0).cloneContents().querySelector(`.${styles.source}`)) return;
  // The browser leaves out what isn't shown, so for a moment the sources take the place of the drawings.
  document.documentElement.toggleAttribute("data-copying", true);
  event.clipboardData.setData("text/plain", selection.toString());
  document.documentElement.toggleAttribute("data-copying", false);
  event.preventDefault();
}
