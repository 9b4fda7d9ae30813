/*
 * Checks how entries of the stack open, close and answer, with fake timers for every delay. Each
 * test gets a new stack, whose callback keeps the latest list of layers for "back" in
 * `backLayers`. What `show` returns is awaited to see the answer, while `open` and `drawn` tell
 * closed entries from those already gone.
 */
import { beforeEach, expect, it, vi } from "vitest";
import type { BackLayer } from "../pages/BackOrder";
import type { PageHandle } from "../pages/StackEntry";
import { OverlayStack } from "./OverlayStack";

let backLayers: readonly BackLayer[];
let overlays: OverlayStack;

beforeEach(() => {
  vi.useFakeTimers();
  overlays = new OverlayStack((layers) => {
    backLayers = layers;
  });
});

it("closes the topmost entry of a tag with a result, once, and draws it until it has gone", async () => {
  const onDismiss = vi.fn();
  const first = overlays.show("first", { tag: "menu" });
  const second = overlays.show("second", { tag: "menu", onDismiss });
  overlays.show("above", {});
  // Passes over "above", which has no tag, and closes "second" rather than "first", as that lies
  // higher.
  overlays.dismiss("menu", 2);
  overlays.dismiss("unknown");
  expect(await second).toBe(2);
  expect(onDismiss).toHaveBeenCalledOnce();
  expect(overlays.drawn.map(({ entry, closed }) => [entry.content, closed])).toEqual([
    ["first", false],
    ["second", true],
    ["above", false],
  ]);
  // A closed entry is dropped after 200 + 50 ms, so "second" has gone by now. The next two calls
  // close "above" and then "first", which answers undefined for want of a result.
  await vi.advanceTimersByTimeAsync(300);
  overlays.dismiss(); // the topmost of all
  overlays.dismiss();
  expect(await first).toBeUndefined();
});

it("closes an entry when its time has come", async () => {
  const answer = overlays.show("hint", { closeAfter: 3000 });
  await vi.advanceTimersByTimeAsync(2999);
  expect(overlays.open).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(await answer).toBeUndefined();
});

it("lets back close what holds the screen, unless that wants an answer, and never what lets touches through", () => {
  overlays.show("tip", { touchThrough: true });
  overlays.show("notice", { keepsOnBack: true });
  overlays.show("menu", {});
  expect(backLayers).toHaveLength(2);
  // From the top down, as "back" goes: "menu" closes, "notice" stays. The tip isn't among the
  // layers at all.
  for (const layer of [...backLayers].reverse()) layer.back(false);
  expect(overlays.open.map(({ content }) => content)).toEqual(["tip", "notice"]);
});

it("takes away with the page whatever belongs to an element of it", async () => {
  const menu = overlays.show("menu", { anchor: {} as Element });
  overlays.show("notice", {});
  // Even with all pages open, the anchored entry leaves `drawn` at once, without a way out.
  overlays.leavePage(() => true);
  expect(await menu).toBeUndefined();
  expect(overlays.drawn.map(({ entry }) => entry.content)).toEqual(["notice"]);
});

it("takes back a question when its page is closed, but nothing that has to be seen", () => {
  // Empty objects will do, since pages are only compared by identity here.
  const [closed, covered] = [{}, {}] as PageHandle[];
  overlays.show("question", { page: closed });
  overlays.show("question of a page below", { page: covered });
  overlays.show("work under way", { page: closed, keepsOnBack: true });
  overlays.leavePage((page) => page === covered);
  expect(overlays.open.map(({ content }) => content)).toEqual(["question of a page below", "work under way"]);
});
