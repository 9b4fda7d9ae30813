import { setTimeout as wait } from "node:timers/promises";
import type { HostStart } from "./host.process";
import { onEnd } from "./onEnd";
import { WatchedProcess } from "./WatchedProcess";

/** Between two starts, in ms. */
const shortestLife = 1000;

const start: HostStart = { isDev: process.argv.includes("--dev") };
let host: WatchedProcess;
let hasBegun = false;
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
  // What keeps it from beginning again can pass, as when the certificate is just being renewed.
  await ready.then(
    () => {
      hasBegun = true;
    },
    () => hasBegun || isOver || process.exit(1),
  );
  await Promise.all([ended, wait(shortestLife)]);
}
