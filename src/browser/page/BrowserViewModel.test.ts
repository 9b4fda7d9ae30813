import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import { newTabPage } from "../tabs/tabPages";
import { BrowserViewModel } from "./BrowserViewModel";

/**
 * `vi.mock` is hoisted above the imports, so what its factories use must be hoisted too. The frame
 * is looked up at each call, which lets the test swap it later.
 */
const kept = vi.hoisted(() => ({ frame: undefined as unknown }));
vi.mock("../tabs/frameOfTab", () => ({ frameOfTab: () => kept.frame }));
// Leaves the bars as the only component.
vi.mock("./pageComponents", () => ({ pageComponents: [] }));
vi.mock("./openAddressSearch", () => ({}));
vi.mock("../../ui/pages/pages", () => ({}));

function frameAt(address: string) {
  const streams = {
    touch: new Notifier(),
    scroll: new Notifier(),
    selection: new Notifier(),
    untranslated: new Notifier(),
  };
  const frame = { ...streams, page: { address }, index: 0, hasContent: true, progress: "loaded", load: vi.fn() };
  return Object.assign(new Notifier(), frame);
}

test("a page whose tab has begun anew above it comes back with its own address", () => {
  registerFakeServices();
  // Makes the reporter return before it needs an event tracker.
  replaceService("temporaryChat", () => ({ isOn: true }) as never);
  const tab = { id: 1, pages: [newTabPage("https://a.test/")], currentPageIndex: 0 };
  // The tab is found in this state at once, so `#showTab` never awaits and the test needn't
  // either.
  const state = new ValueStream({ loading: false, tabs: [tab] });
  const tabs = { state, hold: () => () => {}, switchTab: () => {}, hasEnded: () => false };
  replaceService("browserTabs", () => tabs as never);
  const [first, next] = [frameAt("https://a.test/"), frameAt("https://b.test/")];
  kept.frame = first;
  const onTop = new ValueStream(true);
  new BrowserViewModel({ tab: 1 }, { onTop } as never);
  onTop.set(false);
  first.dispose();
  // Must be in place before the page is on top again, because that is when the view model asks for
  // a frame.
  kept.frame = next;
  onTop.set(true);
  // The new frame is at b.test, so the page's own address is loaded; `undefined` is the absent
  // `ledBy`.
  expect(next.load).toHaveBeenCalledWith("https://a.test/", undefined);
});
