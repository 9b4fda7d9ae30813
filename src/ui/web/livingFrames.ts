import { afterFrame } from "../../platform/frames";
import { yieldSound } from "../../platform/sound";
import { overlays } from "../overlay/showOverlay";
import { pages } from "../pages/pages";
import type { WebFrame } from "./WebFrame";

/*
 * Pages run on where nobody sees them, so that one finds them as they were. There they could pass for the app, or hear what
 * one types into it. So they may ask nothing there (`PageIframe.letAsk`), and end when they take the focus or the screen.
 */
export const livingFrames = new Set<WebFrame>();

yieldSound(() => {
  for (const frame of livingFrames) frame.silence();
});

// What covers a page, or leaves it free, is drawn with the next frame.
for (const source of [pages, overlays]) source.subscribe(() => afterFrame(lookAtFrames));
function lookAtFrames(): void {
  for (const frame of livingFrames) frame.look();
}

/** What had the focus last in the app itself. */
let focused: HTMLElement | undefined;
document.addEventListener("focusin", ({ target }) => {
  focused = target as HTMLElement;
});
let isInPage = false;
addEventListener("focus", () => {
  isInPage = false;
});
addEventListener("blur", () => {
  isInPage = true;
  setTimeout(endThief); // before that the browser hands the focus on to the page all the same
});
document.addEventListener("fullscreenchange", endThief);

function endThief(): void {
  const isTyping = focused?.matches("input, textarea, [contenteditable]");
  const taken = document.fullscreenElement ?? (isTyping ? document.activeElement : null);
  const thief = [...livingFrames].find((frame) => !frame.isSeen && frame.contains(taken));
  thief?.rest();
  if (thief) focused?.focus();
}

/** Whether the last tap went to a page, and not to something of the app. */
export const isFocusInPage = () => isInPage;
