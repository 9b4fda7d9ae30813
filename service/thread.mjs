// Begins a thread whose file is written in TypeScript. Node alone can't read that there.
import { parentPort, workerData } from "node:worker_threads";
import { register } from "tsx/esm/api";

register();
const { default: work } = await import(workerData);
let last = Promise.resolve();

parentPort.on("message", (args) => {
  last = last.then(async () => {
    try {
      parentPort.postMessage({ result: await work(...args) });
    } catch (error) {
      parentPort.postMessage({ error });
    }
  });
});
