/*
 * Starts a live talk in a browser with a fake microphone and measures two things: how the frames
 * come while both sides sound, and what a message costs the main thread early and late in the
 * talk. For the second, an init script keeps the page's socket within reach, `say` hands made-up
 * events to it, and `workDuring` adds up processor time from a trace. The count of turns only
 * grows, so the early place has to be measured before the late one.
 */
import { type Browser, chromium, type Page } from "@playwright/test";
import { Chat } from "../../journeys/chat/Chat";
import { startApp } from "../../journeys/startApp";
import { FakeMicrophone } from "../../journeys/voice/FakeMicrophone";
import { measureFrames } from "../measureFrames";
import { newPhone } from "../newPhone";
import { compared, type Row } from "../Row";

const sentence = "This is a sentence of a long answer, which is still sounding while somebody measures it. ";
type Live = { live: WebSocket };

interface Task {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** In µs */
  readonly tdur?: number;
  readonly args?: { readonly name?: string };
}

/** A live talk over a chat, in a browser with a microphone. */
export async function measure(): Promise<Row[]> {
  const microphone = new FakeMicrophone();
  const browser = await chromium.launch(microphone.launchOptions);
  const app = await startApp();
  try {
    const page = await (await newPhone(browser)).newPage();
    // Has to be added before `goto`, as it runs ahead of the page's own scripts. Each socket that
    // the page opens replaces `live`, so `say` reaches the newest one.
    await page.addInitScript(() => {
      const { WebSocket } = globalThis;
      globalThis.WebSocket = class extends WebSocket {
        constructor(address: string | URL) {
          super(address);
          Object.assign(globalThis, { live: this });
        }
      };
    });
    const chat = new Chat(page);
    await page.goto(app.url);
    await chat.signIn();
    await chat.send("Hello");
    await chat.answered("Hello");
    app.service.control.answerNext({ text: sentence.repeat(6) });
    await microphone.say("Please tell me something long", 120);
    await page.waitForTimeout(500); // a tap right after an answer could still be meant for "Stop"
    await chat.button("Live Voice Chat").tap();
    await chat.button("Start now").tap();
    await page.locator("[data-state=speaking]").waitFor();
    const frames = await measureFrames(browser, page, "both sides of a live talk sound", () =>
      page.waitForTimeout(8000),
    );

    let turns = 0;
    /** For one message around this place in the talk. */
    const workAt = async (place: number) => {
      // A turn is two messages, and the ten measured turns have the place in their middle. For 10,
      // none go before and messages 1 to 20 count. For 200, this fills up to 95 turns, and
      // messages 191 to 210 count.
      while (turns < place / 2 - 5) await say(page, turns++);
      await page.waitForTimeout(2000);
      const whole = await workDuring(browser, page, async () => {
        for (let count = 0; count < 10; count++) await say(page, turns++);
        // Inside the trace, so that work which the page puts off until after the last message
        // counts as well.
        await page.waitForTimeout(1000);
      });
      return whole / 20;
    };
    const [early, late] = [await workAt(10), await workAt(200)];
    const messages = compared({
      name: "Main thread for the 200th message of a live talk",
      value: late,
      unit: "ms",
      peer: "the 10th",
      peerValue: early,
      atMost: 1.5,
    });
    return [frames, messages];
  } finally {
    await browser.close();
    await app.close();
  }
}

/** The processor's time for the page's main thread, in ms. */
async function workDuring(browser: Browser, page: Page, work: () => Promise<void>): Promise<number> {
  await browser.startTracing(page, { categories: ["disabled-by-default-devtools.timeline"] });
  await work();
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: readonly Task[] };
  const main = traceEvents.findLast(({ args }) => args?.name === "CrRendererMain");
  // A thread is known by both ids together. Without an entry that names the main thread nothing
  // matches, and the sum is 0.
  const tasks = traceEvents.filter(({ name, pid, tid }) => name === "RunTask" && pid === main?.pid && tid === main.tid);
  return tasks.reduce((sum, { tdur = 0 }) => sum + tdur / 1000, 0);
}

/** Lets the page hear that both have said something. */
function say(page: Page, number: number): Promise<void> {
  return page.evaluate((number) => {
    // Calls the handler directly, so the page has to have set `onmessage`. A listener added with
    // `addEventListener` would hear nothing.
    const hear = (event: object) =>
      (globalThis as unknown as Live).live.onmessage!(new MessageEvent("message", { data: JSON.stringify(event) }));
    const [question, answer] = [`question-${number}`, `answer-${number}`];
    hear({ type: "conversation.item.created", item: { id: question, role: "user" } });
    hear({ type: "conversation.item.created", item: { id: answer, role: "assistant" } });
    for (let piece = 0; piece < 40; piece++) {
      hear({ type: "response.audio_transcript.delta", item_id: answer, delta: " word" });
    }
    const transcript = `What about number ${number}?`;
    hear({ type: "conversation.item.input_audio_transcription.completed", item_id: question, transcript });
    hear({ type: "response.audio_transcript.done", item_id: answer, transcript: `It is ${number} words. `.repeat(10) });
  }, number);
}
