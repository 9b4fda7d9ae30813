/*
 * Sends three toasts through the queue at once and follows them with fake timers.
 */
import { expect, it, vi } from "vitest";
import { addLogListener } from "../../foundation/log/logger";
import { Toaster } from "./Toaster";

it("shows toasts one after another, each for two seconds, with the icon of its type", () => {
  vi.useFakeTimers();
  const log: string[] = [];
  addLogListener(({ message }) => log.push(message));
  const toaster = new Toaster();
  toaster.show("saved");
  toaster.show("failed", { type: "error" });
  toaster.show("copied", { type: "error", icon: "v3/line/toast_check" });
  const seen = [];
  // Each round takes 1999 + 201 = 2200 ms, which is 2000 shown and 200 fading, so the next one
  // starts with the next toast. The fourth finds the queue empty, where `closed` falls back to
  // false.
  for (let count = 0; count < 4; count++) {
    seen.push([toaster.current?.message, toaster.current?.icon]);
    vi.advanceTimersByTime(1999);
    expect(toaster.current?.closed ?? false).toBe(false);
    vi.advanceTimersByTime(201);
  }
  expect(seen).toEqual([
    ["saved", "v3/line/toast_check"],
    ["failed", "v3/line/toast_warning"],
    ["copied", "v3/line/toast_check"],
    [undefined, undefined],
  ]);
  expect(log[0]).toBe("<toast> show toast: saved ToastType.success");
});
