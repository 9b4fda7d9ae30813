import { setTimeout as wait } from "node:timers/promises";
import type { HostStart } from "./host.process";
import { onEnd } from "./onEnd";
import { WatchedProcess } from "./WatchedProcess";

/** Between two starts, in ms. */
const shortestLife = 1000;

const start: HostStart = { isDev: process.argv.includes("--dev") };
let host: WatchedProcess;
let isOver = false;

onEnd(async () => {
  isOver = true;
  await host.end();
  process.exit();
});

// A fault that ends the host breaks off what is under way and nothing else: it's there again before anybody has to ask.
while (!isOver) {
  host = new WatchedProcess(new URL("host.process.ts", import.meta.url), start);
  const { ready, ended } = host;
  await ready.catch(() => isOver || process.exit(1));
  await Promise.all([ended, wait(shortestLife)]);
}
