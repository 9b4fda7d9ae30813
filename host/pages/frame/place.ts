/*
 * The app's bars come and go above the page, which then begins higher or lower on the screen and has another size. So that
 * nothing moves under the reader's eyes, the page scrolls by as much in the same moment.
 */
let scroller: Element | undefined;
let awaited = 0;

/** What was scrolled last: the page, or a box in it. */
export function noteScroller(box: Element): void {
  scroller = box;
}

/** The page's top is about to move down by this many pixels. */
export function expectMove(by: number): void {
  awaited = by;
  setTimeout(() => {
    awaited = 0;
  }, 500);
}

addEventListener("resize", () => {
  const box = scroller ?? document.scrollingElement;
  // At its very top the page moves with the bars, or they would cover its beginning.
  if (box && awaited && box.scrollTop > 0) box.scrollBy({ top: awaited, behavior: "instant" });
  awaited = 0;
});
