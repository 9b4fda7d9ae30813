import type { Browser, Page } from "@playwright/test";
import { Chat } from "../../journeys/chat/Chat";
import { startApp } from "../../journeys/startApp";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";

const runs = 9;
const parts = 40;
/** A line that is long enough to be a part of its own, and that nobody has read before. */
const line = (number: number) =>
  `Sentence ${number} tells of the wind and the rain that come over the hills, and of the boats that stay at home today.`;

export async function measure(browser: Browser): Promise<Row[]> {
  const app = await startApp();
  const context = await newPhone(browser);
  try {
    const page = await context.newPage();
    const chat = new Chat(page);
    await page.goto(app.url);
    await chat.signIn();
    const times: Record<number, number[]> = { 1: [], [parts]: [] };
    const calls: number[] = [];
    let number = 0;
    for (let run = -1; run < runs; run++) {
      for (const [count, measured] of Object.entries(times)) {
        const text = Array.from({ length: Number(count) }, () => line(number++)).join("\n");
        app.service.control.answerNext({ text, pace: Number.POSITIVE_INFINITY });
        await chat.send(`Question ${number}`);
        await chat.answered(`Question ${number}`);
        const { untilSound, call } = await readAloud(page);
        if (run < 0) continue;
        measured.push(untilSound);
        if (Number(count) === parts) calls.push(call);
      }
    }
    return [
      compared({
        name: `An answer of ${parts} parts begins to sound`,
        value: median(times[parts]!),
        unit: "ms",
        peer: "one with a single part",
        peerValue: median(times[1]!),
        atMost: 1.5,
      }),
      { name: "Meanwhile another call is answered", value: median(calls), unit: "ms", atMost: 100 },
    ];
  } finally {
    await context.close();
    await app.close();
  }
}

/** Taps the button under the newest answer, and asks the service for something else meanwhile. */
function readAloud(page: Page): Promise<{ untilSound: number; call: number }> {
  return page.getByRole("button", { name: "Speak" }).evaluate(async (button) => {
    const start = performance.now();
    const { play } = HTMLMediaElement.prototype;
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
    HTMLMediaElement.prototype.play = play;
    (button as HTMLElement).click();
    element.pause();
    return { untilSound, call };
  });
}
