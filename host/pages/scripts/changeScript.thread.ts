import { parentPort } from "node:worker_threads";
import { changeScript, type Script } from "./changeScript";

parentPort!.on("message", (script: Script) => {
  const change = changeScript(script);
  // Node cuts short buffers out of larger ones, which would go along whole and stay as long as the change is kept.
  parentPort!.postMessage(change instanceof Uint8Array ? new Uint8Array(change) : change);
});
