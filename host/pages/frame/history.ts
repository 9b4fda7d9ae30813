import { isWatchAddress } from "../../../src/browser/videos/videoAddresses";
import type { AppMessage } from "../../../src/ui/web/frameMessages";
import { ownAddress, pathOf, realAddress } from "./addresses";
import { facts } from "./facts";
import { leaveFor } from "./leaving";
import { tell } from "./tell";
import { withoutMark } from "./visitMark";

/*
 * The app keeps the list of pages. Frames write into the browser's one history, where "back" would turn whichever frame
 * moved last, so each push becomes a replacement.
 */
const { replaceState } = History.prototype;

function replace(state: unknown, address: string | URL = location.href): void {
  replaceState.call(history, state, "", ownAddress(address));
}

// The address that led here worked once.
replace(facts.restore?.state ?? null, withoutMark(location.href));

History.prototype.pushState = function pushState(state, _title, address) {
  // The host has a page of its own for a video, which must be loaded.
  if (address && isWatchAddress(realAddress(address))) return void leaveFor(address);
  replace(state, address ?? undefined);
  tell({ type: "pushed", path: pathOf(location), state });
};
History.prototype.replaceState = function replaceState(state, _title, address) {
  replace(state, address ?? undefined);
  tell({ type: "replaced", path: pathOf(location), state });
};
History.prototype.go = (by = 0) => {
  if (by) tell({ type: "go", by });
  else location.reload();
};
History.prototype.back = () => history.go(-1);
History.prototype.forward = () => history.go(1);

/** The way back or forward stayed within the page. */
export function pop({ path, state, y }: Extract<AppMessage, { type: "pop" }>): void {
  const before = location.href;
  replace(state, path);
  dispatchEvent(new PopStateEvent("popstate", { state }));
  // As browsers do, once the page has drawn what belongs there.
  if (y !== undefined && history.scrollRestoration === "auto") {
    requestAnimationFrame(() => scrollTo({ top: y, behavior: "instant" }));
  }
  const hashOf = (address: string) => new URL(address).hash;
  if (hashOf(before) === location.hash) return;
  dispatchEvent(new HashChangeEvent("hashchange", { oldURL: before, newURL: location.href }));
}
