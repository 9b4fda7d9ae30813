/*
 * Runs the history guard against a small model of the browser's history, in which a frame's
 * entries repeat the key of the app's entry below them. `write` adds such an entry, `openMenu` one
 * of the app's own, and the guard's timer then finds the difference and may go back. The tests
 * share the page and the activation, so each sets what it needs.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

const page = vi.hoisted(() => ({ isSeen: true, isRunning: true, refuse: () => {} }));
vi.mock("./livingFrames", () => ({ livingFrames: new Set([page]) }));

/** The keys of the app's own entries. Those of frames repeat the one below. */
let entries: string[];
let current: number;
let onChange: (event: object) => void;
const activation = { isActive: false };

function write(): void {
  // As in a browser, a new entry cuts off all that lay ahead, and beyond 50 the oldest drop out.
  entries = [...entries.slice(0, current + 1), entries[current]!].slice(-50);
  current = entries.length - 1;
}

/** The app writes an entry of its own, and goes back from it. */
function openMenu(): void {
  const from = { key: entries[current] };
  entries = [...entries.slice(0, current + 1), "menu"].slice(-50);
  onChange({ from });
}

beforeEach(async () => {
  vi.useFakeTimers();
  [entries, current] = [["home", "browser"], 1];
  const history = {
    get length() {
      return entries.length;
    },
    go: (by: number) => {
      current += by;
    },
  };
  const navigation = {
    // Repeated keys count once, so "home", "browser", "browser" gives 3 - 2 = 1 foreign entry.
    entries: () => [...new Set(entries)],
    get currentEntry() {
      return { key: entries[current] };
    },
    addEventListener: (_: string, listener: typeof onChange) => {
      onChange = listener;
    },
  };
  for (const [name, value] of Object.entries({ history, navigation })) vi.stubGlobal(name, value);
  vi.stubGlobal("navigator", { userActivation: activation });
  vi.spyOn(page, "refuse");
  // The guard keeps its counts and timer in its module, so each test needs a fresh one.
  vi.resetModules();
  (await import("./guardHistory")).guardHistory();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("a frame that slowly writes for an hour doesn't push out the app's entries", () => {
  // 1080 writes, 3.4 s apart, are about 18 a minute, below the 20 that are allowed. Just a quarter
  // come after a tap, so the guard goes back.
  for (let at = 0; at < 18 * 60; at++) {
    activation.isActive = at % 4 === 0; // somebody reads the page
    if (at % 100 === 0) openMenu();
    write();
    vi.advanceTimersByTime(3400);
    expect([entries[0], entries[current]]).toEqual(["home", "browser"]);
  }
  expect(page.refuse).not.toHaveBeenCalled();
});

test("a frame that somebody leads on by hand stays where it is", () => {
  activation.isActive = true;
  for (let at = 0; at < 40; at++) {
    write();
    vi.advanceTimersByTime(4000);
  }
  // From 1, 40 writes lead to 41: all were tapped, so passing 30 moves nothing.
  expect(current).toBe(41);
  expect(page.refuse).not.toHaveBeenCalled();
});

test("it looks at nothing while no page runs", async () => {
  page.isRunning = false;
  vi.advanceTimersByTime(1000);
  expect(vi.getTimerCount()).toBe(0);
  page.isRunning = true;
  (await import("./guardHistory")).guardHistory();
  expect(vi.getTimerCount()).toBe(1);
});
