import { facts } from "./facts";
import { leaveFor } from "./leaving";
import { learnName } from "./names";

/*
 * Pages that this one embeds get names of their own. The browser forbids their real addresses, since there they would
 * meet the person's own browser past the host.
 */
const frames = document.getElementsByTagName("iframe");
const { get: addressOf } = Object.getOwnPropertyDescriptor(HTMLIFrameElement.prototype, "src")!;
const shown = new WeakMap<HTMLIFrameElement, string>();

function showEmbedded(): void {
  for (const frame of frames) {
    const src = addressOf!.call(frame) as string;
    if (!/^https?:/.test(src) || shown.get(frame) === src || new URL(src).host === location.host) continue;
    shown.set(frame, src);
    learnName(src);
    const show = () => {
      const embedded = [...Array(window.length).keys()].findIndex((at) => window[at] === frame.contentWindow);
      if (embedded >= 0) void leaveFor(src, { embedded });
    };
    // Not before the browser has refused the real address: its refusal would take the place of the right page.
    frame.addEventListener("load", show, { once: true });
  }
}

/** Hears of every change of the page's elements. */
export function followElements(onChange: () => void): void {
  const observer = new MutationObserver(() => {
    if (!facts.domains) showEmbedded();
    onChange();
  });
  observer.observe(document, { childList: true, subtree: true, attributes: true, attributeFilter: ["src"] });
}
