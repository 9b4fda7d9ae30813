import { type ChildProcess, fork } from "node:child_process";
import { fileURLToPath } from "node:url";

/** Between two questions, in ms. */
const turn = 1000;
/** A process that leaves this many questions unanswered hangs. It has longer to begin. */
const mostSilent = 8;
const mostBeginning = 60;
/** In bytes, with all its threads. */
const mostMemory = 4 * 2 ** 30;
/** How long it may take to store what it holds, in ms. */
const endTime = 5_000;

/**
 * A process of the host's own. It gets one message to begin with, and then a question each second. When it is ready, it
 * answers each with how much memory it takes. One that hangs or grows without end is ended.
 */
export class WatchedProcess {
  readonly ready: Promise<void>;
  readonly ended: Promise<void>;
  readonly #process: ChildProcess;

  constructor(program: URL, message: object) {
    this.#process = fork(fileURLToPath(program), { execArgv: ["--import", "tsx"] });
    let left = mostBeginning;
    const watch = setInterval(() => {
      // Turns are counted, not ms: a machine that was asleep gives the process its time, too.
      if (left-- === 0) this.#kill("It hangs.");
      else this.#tell({});
    }, turn);
    this.ended = new Promise((resolve) => {
      this.#process.on("exit", resolve).on("error", resolve);
    });
    void this.ended.then(() => clearInterval(watch));
    this.ready = new Promise((resolve, reject) => {
      this.#process.on("message", (memory: number) => {
        resolve();
        left = mostSilent;
        if (memory > mostMemory) this.#kill("It takes too much memory.");
      });
      void this.ended.then(() => reject(new Error("The process has ended.")));
    });
    this.#tell(message);
  }

  async end(): Promise<void> {
    if (this.#process.connected) this.#process.disconnect();
    const timer = setTimeout(() => this.#process.kill("SIGKILL"), endTime);
    await this.ended;
    clearTimeout(timer);
  }

  #tell(message: object): void {
    this.#process.send(message, () => {}); // one that has just ended can't be told
  }

  #kill(reason: string): void {
    console.error(`The process ${this.#process.spawnargs.at(-1)} is ended. ${reason}`);
    this.#process.kill("SIGKILL");
  }
}
