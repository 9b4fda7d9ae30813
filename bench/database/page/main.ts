/*
 * Enters an account, starts the engine's worker and puts the measurements on the window, where a
 * test can call them by evaluating code in the page. Time is taken inside the page or the worker,
 * so the way between test and page is not counted.
 */
import { enterAccount } from "../../../src/foundation/account";
import { services } from "../../../src/foundation/services";
import "../../../src/data/register";
import "../../../src/data/stores/register";
import { readNewestFromIndexedDb, writeToIndexedDb } from "./indexedDb";
import { makeMessages } from "./messages";

void enterAccount("mira");
const engine = new Worker(new URL("./engine.worker.ts", import.meta.url), { type: "module" });

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const began = performance.now();
  await work();
  return performance.now() - began;
}

async function writeToStore(count: number): Promise<number> {
  const messages = makeMessages("c1", count);
  let written = false;
  const time = await timeOf(async () => {
    written = await services.chatItemStore.batchReplaceAllMessageEntitiesForConversation(messages, false);
  });
  // The store tells a failure by its answer, and a failed write must not pass for a quick one.
  if (!written) throw new Error("The store has failed.");
  return time;
}

function writeWithEngine(count: number): Promise<number> {
  return new Promise((resolve) => {
    // Each call replaces the handler, so a write must have been answered before the next one is
    // sent.
    engine.onmessage = ({ data }) => resolve(data);
    engine.postMessage(count);
  });
}

/** Each answers milliseconds. The ways are measured by turns, so that a busy machine slows all of them. */
const measurements = {
  async write(count: number) {
    const messages = makeMessages("c1", count);
    // The awaits run in the order of the properties, so no two ways write at once.
    return {
      store: await writeToStore(count),
      indexedDb: await timeOf(() => writeToIndexedDb(messages)),
      engine: await writeWithEngine(count),
    };
  },

  async fill(count: number) {
    await writeToStore(count);
    await writeToIndexedDb(makeMessages("c1", count));
  },

  async readNewest(count: number) {
    return {
      store: await timeOf(() => services.chatItemStore.getNewestMessages("c1", count)),
      indexedDb: await timeOf(() => readNewestFromIndexedDb("c1", count)),
    };
  },
};

declare global {
  interface Window {
    measurements: typeof measurements;
  }
}
window.measurements = measurements;
