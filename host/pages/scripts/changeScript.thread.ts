import { parentPort } from "node:worker_threads";
import { changeScript, type Script } from "./changeScript";

parentPort!.on("message", (script: Script) => parentPort!.postMessage(changeScript(script)));
