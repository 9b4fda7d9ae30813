/*
 * Checks how `BotStars` orders quick taps, refusals and late answers. A single bot in `shown`
 * stands for the app's list, and each request waits in `sent` until the test answers it.
 */
import { beforeEach, expect, test } from "vitest";
import type { ChatBot } from "../data/records/ChatBot";
import { BotStars } from "./BotStars";

let shown: ChatBot;
let sent: { mark: boolean; answer(isTaken: boolean): void }[];
let stars: BotStars;

beforeEach(() => {
  shown = { uid: "a", name: "A" } as ChatBot;
  sent = [];
  stars = new BotStars({
    find: () => shown,
    show: (bot) => {
      shown = bot;
    },
    send: (_uid, mark) => new Promise((answer) => sent.push({ mark, answer })),
  });
});

const hasStar = () => shown.userAction?.actionPinned ?? false;
/**
 * Plays a service answer that claims `mark` and was asked for at `askedAt`, and returns the star
 * left after correction.
 */
const told = (mark: boolean, askedAt: number) => {
  const bot = { ...shown, userAction: { ...shown.userAction!, actionPinned: mark } };
  return stars.corrected([bot], askedAt)[0]?.userAction?.actionPinned;
};

test("of quick taps the service hears the first and the last, and an answer from before them changes nothing", async () => {
  const askedBefore = performance.now();
  const first = stars.mark(shown, true);
  expect(await stars.mark(shown, false)).toBe(false);
  expect([hasStar(), told(true, askedBefore)]).toEqual([false, false]);
  sent[0]!.answer(true);
  // The second request goes out only after the first answer has been handled, hence the polling.
  await expect.poll(() => sent.map(({ mark }) => mark)).toEqual([true, false]);
  sent[1]!.answer(true);
  expect(await first).toBe(true);
  expect([told(true, askedBefore), told(true, performance.now() + 1)]).toEqual([false, true]);
});

test("a star that is refused goes back, unless the user has changed their mind meanwhile", async () => {
  const first = stars.mark(shown, true);
  sent[0]!.answer(false);
  await first;
  expect(hasStar()).toBe(false);

  // The refused star and the user's last wish are both off now, so no third request follows.
  const second = stars.mark(shown, true);
  await stars.mark(shown, false);
  sent[1]!.answer(false);
  await second;
  expect([hasStar(), sent.length]).toEqual([false, 2]);
});
