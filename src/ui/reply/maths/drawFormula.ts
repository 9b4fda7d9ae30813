import katex from "katex";
import "katex/dist/katex.min.css";

/** Draws a formula into an element, or writes its source there when it can't be drawn. */
export function drawFormula(tex: string, displayMode: boolean, place: HTMLElement): void {
  try {
    katex.render(tex, place, { displayMode, strict: "ignore", maxSize: 20, errorColor: "inherit" });
  } catch {
    place.textContent = tex;
  }
}
