import katex from "katex";
import "katex/dist/katex.min.css";

const definition = /\\(?:[gex]?def|(?:future)?let|(?:re)?newcommand|providecommand)(?![A-Za-z])/;

/** What takes the browser seconds, or its page: deep nesting, and commands that multiply. Nobody wrote it to be read. */
function isTooMuch(tex: string): boolean {
  let depth = 0;
  const nests = ([mark]: RegExpExecArray) => {
    if (mark === "{" || mark === "\\begin") depth++;
    if (mark === "}" || mark === "\\end") depth--;
    return depth > 50;
  };
  return tex.length > 5000 || definition.test(tex) || [...tex.matchAll(/\\(?:begin|end|.)|[{}]/gs)].some(nests);
}

/** Draws a formula into an element, or writes its source there when it can't be drawn. */
export function drawFormula(tex: string, displayMode: boolean, place: HTMLElement): void {
  try {
    if (isTooMuch(tex)) throw new RangeError("formula");
    katex.render(tex, place, { displayMode, strict: "ignore", maxSize: 20, errorColor: "inherit" });
  } catch {
    place.textContent = tex;
  }
}
