import { Worker } from "node:worker_threads";

// biome-ignore lint/suspicious/noExplicitAny: it stands for every function
type Work = (...args: any[]) => unknown;

interface Job {
  readonly args: unknown[];
  resolve(result: unknown): void;
  reject(error: unknown): void;
}

/**
 * Runs the function that a TypeScript file exports by default in a thread of its own, one call after the other. What
 * takes long belongs there, since the host runs in the same process. The thread begins with the first call.
 *
 *     const paint = startThread<typeof import("./paint.thread").default>(new URL("paint.thread.ts", import.meta.url));
 *
 * A call that takes longer than `longest` ms fails, and those behind it get a new thread.
 */
export function startThread<T extends Work>(file: URL, longest?: number) {
  let thread: Thread | undefined;
  const run = (job: Job) => {
    if (!thread || thread.hasEnded) thread = new Thread(file, longest, run);
    thread.run(job);
  };
  return (...args: Parameters<T>) =>
    new Promise((resolve, reject) => run({ args, resolve, reject })) as Promise<Awaited<ReturnType<T>>>;
}

class Thread {
  readonly #worker: Worker;
  readonly #longest: number | undefined;
  readonly #runElsewhere: (job: Job) => void;
  /** In the order in which the thread answers them. */
  readonly #jobs: Job[] = [];
  #timer: NodeJS.Timeout | undefined;
  hasEnded = false;

  constructor(file: URL, longest: number | undefined, runElsewhere: (job: Job) => void) {
    this.#longest = longest;
    this.#runElsewhere = runElsewhere;
    this.#worker = new Worker(new URL("thread.mjs", import.meta.url), { workerData: file.href, execArgv: [] });
    this.#worker.on("message", ({ result, error }) => {
      const job = this.#jobs.shift();
      this.#watchFirst();
      if (this.#jobs.length === 0) this.#worker.unref(); // an idle thread keeps no process alive
      if (error) job?.reject(error);
      else job?.resolve(result);
    });
    this.#worker.on("error", (error) => this.#end(error));
    this.#worker.on("exit", () => this.#end(new Error("The thread has ended.")));
  }

  run(job: Job): void {
    this.#worker.ref();
    this.#jobs.push(job);
    if (this.#jobs.length === 1) this.#watchFirst();
    this.#worker.postMessage(job.args);
  }

  #watchFirst(): void {
    clearTimeout(this.#timer);
    if (this.#longest && this.#jobs.length > 0) this.#timer = setTimeout(() => this.#giveUp(), this.#longest).unref();
  }

  #giveUp(): void {
    const [first, ...others] = this.#jobs.splice(0);
    this.hasEnded = true;
    void this.#worker.terminate();
    first!.reject(new Error("It takes too long."));
    for (const job of others) this.#runElsewhere(job);
  }

  #end(reason: Error): void {
    this.hasEnded = true;
    clearTimeout(this.#timer);
    for (const job of this.#jobs.splice(0)) job.reject(reason);
  }
}
