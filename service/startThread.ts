import { Worker } from "node:worker_threads";

// biome-ignore lint/suspicious/noExplicitAny: it stands for every function
type Work = (...args: any[]) => unknown;

interface Job {
  resolve(result: unknown): void;
  reject(error: unknown): void;
}

/**
 * Runs the function that a TypeScript file exports by default in a thread of its own, one call after the other. What
 * takes long belongs there, since the host runs in the same process. The thread begins with the first call.
 *
 *     const paint = startThread<typeof import("./paint.thread").default>(new URL("paint.thread.ts", import.meta.url));
 */
export function startThread<T extends Work>(file: URL) {
  let thread: Thread | undefined;
  return (...args: Parameters<T>): Promise<Awaited<ReturnType<T>>> => {
    if (!thread || thread.hasEnded) thread = new Thread(file);
    return thread.run(args) as Promise<Awaited<ReturnType<T>>>;
  };
}

class Thread {
  readonly #worker: Worker;
  /** In the order in which the thread answers them. */
  readonly #jobs: Job[] = [];
  hasEnded = false;

  constructor(file: URL) {
    this.#worker = new Worker(new URL("thread.mjs", import.meta.url), { workerData: file.href, execArgv: [] });
    this.#worker.on("message", ({ result, error }) => {
      const job = this.#jobs.shift();
      if (this.#jobs.length === 0) this.#worker.unref(); // an idle thread keeps no process alive
      if (error) job?.reject(error);
      else job?.resolve(result);
    });
    this.#worker.on("error", (error) => this.#end(error));
    this.#worker.on("exit", () => this.#end(new Error("The thread has ended.")));
  }

  run(args: unknown[]): Promise<unknown> {
    this.#worker.ref();
    return new Promise((resolve, reject) => {
      this.#jobs.push({ resolve, reject });
      this.#worker.postMessage(args);
    });
  }

  #end(reason: Error): void {
    this.hasEnded = true;
    for (const job of this.#jobs.splice(0)) job.reject(reason);
  }
}
