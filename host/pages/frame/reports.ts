import { pathOf } from "./addresses";
import { followElements } from "./embedded";
import { facts } from "./facts";
import { noteScroller } from "./place";
import { tell } from "./tell";
import { fitFrame } from "./viewport";

/*
 * What the app draws around the page: its progress, its title, and whether it's being scrolled.
 */
const { visit, restore } = facts;
tell({ type: "begun", path: pathOf(location), state: history.state, ...(visit && { id: visit }) });

let title: string | undefined;
followElements(() => {
  fitFrame();
  if (title === undefined || title === document.title) return;
  title = document.title;
  tell({ type: "title", title });
});

addEventListener("DOMContentLoaded", () => {
  title = document.title;
  tell({ type: "read", title });
  scrollBack();
});
addEventListener("load", () => {
  tell({ type: "loaded" });
  scrollBack();
});

/** Pages grow while they load. A person who scrolls meanwhile isn't pulled away. */
let isTouched = false;
function scrollBack(): void {
  if (!isTouched && restore?.y) scrollTo(0, restore.y);
  reportScroll(document);
}

const waiting = new Map<string, () => void>();
/** Tells the last of many things, once for each drawn frame. */
function tellWithFrame(kind: string, run: () => void): void {
  if (waiting.size === 0) requestAnimationFrame(tellWaiting);
  waiting.set(kind, run);
}

function tellWaiting(): void {
  const all = [...waiting.values()];
  waiting.clear();
  for (const each of all) each();
}

function reportScroll(target: EventTarget | null): void {
  tellWithFrame("scroll", () => {
    const box = target instanceof Element ? target : document.scrollingElement;
    if (!box) return;
    const canScroll = box.scrollHeight > box.clientHeight + 1;
    if (!canScroll && target instanceof Element) return; // it only moves sideways
    noteScroller(box);
    tell({ type: "scroll", y: box.scrollTop, canScroll, pageY: scrollY });
  });
}
addEventListener("scroll", ({ target }) => reportScroll(target), { capture: true, passive: true });

const phases = { touchstart: "down", touchmove: "move", touchend: "up", touchcancel: "cancel" } as const;
for (const [type, phase] of Object.entries(phases)) {
  const report = (event: Event) => {
    isTouched = true;
    const { screenX: x, screenY: y } = (event as TouchEvent).changedTouches[0]!;
    const run = () => tell({ type: "touch", phase, x, y, time: event.timeStamp });
    if (phase === "move") {
      tellWithFrame(phase, run);
      return;
    }
    tellWaiting(); // it was before
    run();
  };
  addEventListener(type, report, { capture: true, passive: true });
}

const mostSelected = 10_000;
let selecting = 0;
document.addEventListener("selectionchange", () => {
  clearTimeout(selecting);
  selecting = window.setTimeout(() => {
    tell({ type: "selection", text: String(getSelection()).slice(0, mostSelected) });
  }, 300);
});
