/*
 * Checks the pause between two codes of `DeletionForm` with a faked clock and faked answers of the
 * service.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { DeletionForm } from "./DeletionForm";

vi.mock("../../ui/overlay/showToast", () => ({ showToast: vi.fn() }));

test("another code can be asked for after a minute, or at once when the first one wasn't sent", async () => {
  vi.useFakeTimers();
  registerFakeServices();
  replaceService("accountManager", () => ({ userInfo: { email: "ann@example.com" } }) as never);
  // Used up in order: the first request fails, the next two succeed.
  const answers = [
    { error: "lost", code: -1, msg: "None" },
    { code: 0, msg: "ok" },
    { code: 0, msg: "ok" },
  ];
  const executeRequest = vi.fn(async () => answers.shift());
  replaceService("apiClient", () => ({ executeRequest }) as never);

  const form = new DeletionForm();
  await form.sendCode();
  expect(form.countdown).toBeUndefined();
  await form.sendCode();
  // Falls into the pause, so no third request goes out.
  await form.sendCode();
  expect(executeRequest).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(60_000);
  expect(form.countdown).toBe(0);
  // Zero still counts as waiting; the tick after it ends the pause.
  vi.advanceTimersByTime(1000);
  expect(form.countdown).toBeUndefined();

  await form.sendCode();
  vi.setSystemTime(Date.now() + 50_000); // the phone was in another app
  vi.advanceTimersByTime(1000);
  // The tick finds 50 + 1 seconds gone, and 60 - 51 leaves 9.
  expect(form.countdown).toBe(9);
});
