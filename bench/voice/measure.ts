/*
 * Measures how soon an answer begins to sound when it is read aloud, with many parts against a
 * single one, and how long another call to the service takes meanwhile. Each round gets a new
 * answer through the chat, then `readAloud` clicks its button, times both inside the page and ends
 * the reading again.
 */
import type { Browser, Page } from "@playwright/test";
import { Chat } from "../../journeys/chat/Chat";
import { openApp } from "../openApp";
import { compareByTurns, median, type Row } from "../Row";

const parts = 40;
/** A line that is long enough to be a part of its own, and that nobody has read before. */
const line = (number: number) =>
  `Sentence ${number} tells of the wind and the rain that come over the hills, and of the boats that stay at home today.`;

export async function measure(browser: Browser): Promise<Row[]> {
  const { page, service, close } = await openApp(browser);
  const chat = new Chat(page);
  let number = 0;
  const readAnswer = async (count: number) => {
    const text = Array.from({ length: count }, () => line(number++)).join("\n");
    service.control.answerNext({ text, pace: Number.POSITIVE_INFINITY });
    // `number` has already moved on by `count`, so the first answer of 40 parts belongs to
    // "Question 40", and no two rounds ask the same.
    await chat.send(`Question ${number}`);
    await chat.answered(`Question ${number}`);
    return readAloud(page);
  };
  const calls: number[] = [];
  try {
    const sounds = await compareByTurns(
      { name: `An answer of ${parts} parts begins to sound`, peer: "one with a single part", runs: 9 },
      async () => {
        const { untilSound, call } = await readAnswer(parts);
        calls.push(call);
        return untilSound;
      },
      async () => (await readAnswer(1)).untilSound,
    );
    // The first call is left out of the median, as it also pays for what happens just once.
    return [
      sounds,
      { name: "Meanwhile another call is answered", value: median(calls.slice(1)), unit: "ms", atMost: 100 },
    ];
  } finally {
    await close();
  }
}

/** Taps the button under the newest answer, and asks the service for something else meanwhile. */
function readAloud(page: Page): Promise<{ untilSound: number; call: number }> {
  return page.getByRole("button", { name: "Speak" }).evaluate(async (button) => {
    const start = performance.now();
    const { play } = HTMLMediaElement.prototype;
    // Resolves when the browser's own `play` has, which is when playback has begun and not when it
    // was asked for.
    const sounds = new Promise<HTMLMediaElement>((resolve) => {
      HTMLMediaElement.prototype.play = async function () {
        await play.call(this);
        resolve(this);
      };
    });
    (button as HTMLElement).click();
    await new Promise((resolve) => setTimeout(resolve, 20));
    const asked = performance.now();
    await (await fetch("/api/user/me")).text();
    const call = performance.now() - asked;
    const element = await sounds;
    const untilSound = performance.now() - start;
    // Without this, the next round would wrap this round's function instead of the browser's.
    HTMLMediaElement.prototype.play = play;
    (button as HTMLElement).click();
    element.pause();
    return { untilSound, call };
  });
}
