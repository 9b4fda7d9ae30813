/*
 * Follows one `PageToolsComponent` through a page that is covered, uncovered while loading, and
 * finally loaded, and counts how often the sheet opens. The modules behind the button are mocked
 * so that only the component's own conditions decide.
 */
import { expect, test, vi } from "vitest";
import { Notifier } from "../../foundation/Notifier";
import { drawnFrame } from "../../platform/frames";
import { ValueStream } from "../../platform/ValueStream";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { PageToolsComponent } from "./PageToolsComponent";

const sheet = vi.hoisted(() => ({ openPageToolsSheet: vi.fn() }));
vi.mock("./openPageToolsSheet", () => sheet);
vi.mock("../../foundation/services", () => ({ loadArea: async () => {} }));
vi.mock("../../ui/overlay/showLoading", () => ({ coverWhile: (work: unknown) => work }));
vi.mock("../../ui/overlay/showToast", () => ({}));
vi.mock("../../ui/controls/SizedAssetIcon", () => ({}));
vi.mock("../../ui/web/searchAddresses", () => ({ isAppSearchPage: () => false }));

test("the tools that somebody came for open once, when the page is there and nothing covers it", async () => {
  const onTop = new ValueStream(true);
  const facts = { args: { kind: "web-summary" }, address: "a", progress: 100, page: { onTop } };
  const browser = Object.assign(new Notifier(), facts);
  const tools = new PageToolsComponent(browser as unknown as BrowserViewModel);
  // While covered, a finished load opens nothing, and it must not use up the single opening
  // either.
  onTop.set(false); // the next address is being typed
  tools.loadStopped();
  browser.progress = 10; // it has been entered
  onTop.set(true);
  // The component looks again only after a frame; without this wait the next expectation would
  // pass before it had looked.
  await drawnFrame();
  expect(sheet.openPageToolsSheet).not.toHaveBeenCalled();
  browser.progress = 100;
  // The second load finds the opening already marked as done, although the sheet's code is still
  // being loaded.
  for (let loads = 0; loads < 2; loads++) tools.loadStopped();
  await vi.waitFor(() => expect(sheet.openPageToolsSheet.mock.calls).toEqual([[browser, "web-summary"]]));
});
