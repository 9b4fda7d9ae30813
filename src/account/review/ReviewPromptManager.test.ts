/*
 * Runs the review prompt's rules against a faked clock, a changeable store address and a mocked
 * prompt. Settings carry over from call to call, so the steps build on each other.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { ReviewPromptManager } from "./ReviewPromptManager";
import { showReviewPrompt } from "./showReviewPrompt";

const page = vi.hoisted(() => ({ storeAddress: "https://store.example/app" as string | undefined }));
vi.mock("../../foundation/startRecord", () => ({ startRecord: () => page }));
vi.mock("./showReviewPrompt", () => ({ showReviewPrompt: vi.fn() }));

const hour = 60 * 60 * 1000;

test("a rating is asked for from the second good moment on, every twelve hours, and only where there is a store", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: Date.parse("2026-05-01T08:00:00Z") });
  registerFakeServices();
  const asksAfter = async (hours: number) => {
    vi.setSystemTime(Date.now() + hours * hour);
    vi.mocked(showReviewPrompt).mockClear();
    // A new manager each time, because it reads the store address when it is made.
    await new ReviewPromptManager().showReviewPromptIfDue();
    return vi.mocked(showReviewPrompt).mock.calls.length > 0;
  };
  // The first call only notes the good moment. The last falls short: 11.98 hours are cut to 11,
  // below 12.
  expect([await asksAfter(0), await asksAfter(0), await asksAfter(11.98)]).toEqual([false, true, false]);
  page.storeAddress = undefined;
  expect(await asksAfter(0.02)).toBe(false);
  page.storeAddress = "https://store.example/app";
  // The call without a store saved no time, so no new pause began.
  expect(await asksAfter(0)).toBe(true);
});
