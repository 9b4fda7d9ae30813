/*
 * Measures two things that should not grow with the length of speech. The first is the time from a
 * tap to the sound of a translation, in a browser with a fake microphone. The second is the memory
 * held while sound is sent through the host to a service that reads slowly; browser and app are
 * not needed for it.
 */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { setTimeout as wait } from "node:timers/promises";
import { setFlagsFromString } from "node:v8";
import { runInNewContext } from "node:vm";
import { chromium, type Page } from "@playwright/test";
import { WebSocket } from "ws";
import { freePort } from "../../host/freePort";
import { readSettings } from "../../host/settings";
import { startHost } from "../../host/startHost";
import { chooseAccount } from "../../journeys/start/chooseAccount";
import { startApp } from "../../journeys/startApp";
import { FakeMicrophone } from "../../journeys/voice/FakeMicrophone";
import { SpeechScript } from "../../service/speech/SpeechScript";
import { newPhone } from "../newPhone";
import { compared, median, type Row } from "../Row";

const runs = 3;
const sentence = "Could you tell me how the weather will be tomorrow, and whether we need a coat?";
const second = 32_000;

export async function measure(): Promise<Row[]> {
  return [await measureEnd(), await measureMemory()];
}

/** From the end of the speech, which a tap tells, to the first sound of its translation. */
async function measureEnd(): Promise<Row> {
  const microphone = new FakeMicrophone();
  // The browser's launch options come from the microphone, so the speech is prepared before the
  // launch.
  await microphone.say(...Array(20).fill(sentence));
  const app = await startApp();
  const browser = await chromium.launch(microphone.launchOptions);
  try {
    const page = await (await newPhone(browser)).newPage();
    await page.goto(app.url);
    await chooseAccount(page, "mira@example.com");
    await page.goto(`${app.url}/voice_translate`);
    await page.getByRole("button", { name: "Continue" }).tap();
    const times: Record<number, number[]> = { 5: [], 60: [] };
    for (let run = 0; run < runs; run++) {
      // Keys come as strings and in rising order, so each run measures five seconds and then a
      // minute, and the length has to be made a number again.
      for (const [seconds, measured] of Object.entries(times)) {
        // The words and their translation are the same for both lengths, so only the duration of
        // the speech differs.
        app.service.control.of(SpeechScript).hearNext("All the same words", { translation: "Immer dieselben Worte" });
        await page.getByRole("button", { name: "Start speaking" }).tap();
        await page.getByRole("button", { name: "Finish" }).waitFor();
        // The button to finish has appeared by now, so the seconds count from there and not from
        // the tap.
        await wait(Number(seconds) * 1000);
        measured.push(await finish(page));
      }
    }
    return compared({
      name: "A translation sounds after a minute of speech",
      value: median(times[60]!),
      unit: "ms",
      peer: "after five seconds",
      peerValue: median(times[5]!),
      atMost: 1.5,
    });
  } finally {
    await browser.close();
    await app.close();
  }
}

function finish(page: Page): Promise<number> {
  return page.getByRole("button", { name: "Finish" }).evaluate(async (button) => {
    const start = performance.now();
    const { play } = HTMLMediaElement.prototype;
    // The replacement is in place before the click, because a promise runs its function at once.
    // It sits on the prototype, so it catches whichever media element plays, and it resolves only
    // when the real play has succeeded.
    const sounds = new Promise<void>((resolve) => {
      HTMLMediaElement.prototype.play = async function () {
        await play.call(this);
        resolve();
      };
    });
    (button as HTMLElement).click();
    await sounds;
    // Put back, so that the next run wraps the browser's own method and not this one.
    HTMLMediaElement.prototype.play = play;
    return performance.now() - start;
  });
}

/** What the host holds of the sound while the service is slower than the page. */
async function measureMemory(): Promise<Row> {
  const service = createServer(async (request, response) => {
    let read = 0;
    for await (const piece of request) {
      read += piece.length;
      // Pauses after more than 320,000 bytes, ten seconds of sound. While it pauses nothing is
      // read, so the sound has to wait somewhere on its way.
      if (read > 10 * second) {
        read = 0;
        await wait(1);
      }
    }
    response.end();
  });
  await new Promise<void>((resolve) => service.listen(0, "127.0.0.1", resolve));
  const API_URL = `http://127.0.0.1:${(service.address() as AddressInfo).port}`;
  const host = await startHost(readSettings({ PORT: String(await freePort()), API_URL }));
  // This first result is dropped.
  await heldWhileSending(host.url, 60); // its code is loaded by then
  const minute = await heldWhileSending(host.url, 60);
  const hour = await heldWhileSending(host.url, 3600);
  await host.close();
  service.close();
  return compared({
    name: "The host holds of an hour of sound",
    value: hour / 2 ** 20,
    unit: "MB",
    peer: "of a minute",
    peerValue: minute / 2 ** 20,
    atMost: 1.5,
  });
}

/** The memory in use, garbage left out, in bytes. */
async function heldWhileSending(url: string, seconds: number): Promise<number> {
  setFlagsFromString("--expose-gc");
  // The flag comes after the program has started, so the global object here has no gc, but a new
  // context gets one.
  const collect: () => void = runInNewContext("gc");
  const inUse = async () => {
    collect();
    await wait(20); // buffers are freed beside the program
    // Buffers lie outside the JavaScript heap and are counted here. The figure is for the whole
    // process, so the state before sending is subtracted later.
    return process.memoryUsage().arrayBuffers;
  };
  const before = await inUse();
  const path = "/api/audio_translate/create_stream_task?language=en";
  const socket = new WebSocket(url.replace("http", "ws") + path, { origin: url });
  await new Promise((resolve) => socket.once("open", resolve));
  const sound = Buffer.alloc(second);
  const held: number[] = [];
  for (let sent = 1; sent <= seconds; sent++) {
    // Waits until the piece has been written out, so that sound doesn't pile up in this socket's
    // own queue and count as held.
    await new Promise((resolve) => socket.send(sound, resolve));
    // A minute gives three samples and an hour 180; the median keeps a single peak from deciding.
    if (sent % 20 === 0) held.push((await inUse()) - before);
  }
  socket.send("end");
  await new Promise((resolve) => socket.once("close", resolve));
  return median(held);
}
