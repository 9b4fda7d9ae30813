import { realOrigin } from "./names";

/*
 * Other sites' pages stand in the same window, and could speak to this one without having opened it. It hears only the app
 * and the frames of its own page.
 */
const { get: originOf } = Object.getOwnPropertyDescriptor(MessageEvent.prototype, "origin")!;

function pageOf(frame: Window): Window {
  let page = frame;
  while (page.parent && page.parent !== top && page.parent !== page) page = page.parent;
  return page;
}

const own = pageOf(window);

addEventListener(
  "message",
  (event) => {
    const source = event.source as Window | null;
    const origin: string = originOf!.call(event);
    // A frame can be gone before its last word comes.
    const isKnown = source ? source === top || pageOf(source) === own : realOrigin(origin) !== origin;
    if (!isKnown) event.stopImmediatePropagation();
  },
  true,
);
