import katex from "katex";
import "katex/dist/katex.min.css";

// Beyond these bounds a formula takes the browser seconds, or its page. Nobody wrote it to be read.
const mostCharacters = 10_000;
const deepestNesting = 300; // elements, of which a fraction takes seven
const greatestHeight = 200; // em

const definition = /\\(?:[gex]?def|(?:future)?let|(?:re)?newcommand|providecommand)(?![A-Za-z])/;

function depthOf(element: Element): number {
  return 1 + Math.max(0, ...Array.from(element.children, depthOf));
}

function isTooMuch(drawn: Element): boolean {
  const struts = [...drawn.querySelectorAll<HTMLElement>(".katex-strut")];
  return (
    depthOf(drawn) > deepestNesting || struts.some(({ style }) => Number.parseFloat(style.height) > greatestHeight)
  );
}

/** Draws a formula into an element, or writes its source there when it can't be drawn. */
export function drawFormula(tex: string, displayMode: boolean, place: HTMLElement): void {
  const drawn = document.createElement("span");
  try {
    if (tex.length > mostCharacters) throw new RangeError("formula");
    // A command that the formula defines can repeat nearly all of it each time.
    const maxExpand = definition.test(tex) ? mostCharacters / tex.length : 1000;
    katex.render(tex, drawn, { displayMode, strict: "ignore", maxSize: 20, maxExpand, errorColor: "inherit" });
    if (isTooMuch(drawn)) throw new RangeError("formula");
    place.replaceChildren(...drawn.childNodes);
  } catch {
    place.textContent = tex;
  }
}
