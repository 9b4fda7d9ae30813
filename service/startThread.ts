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
 */
export function startThread<T extends Work>(file: URL) {
  const jobs: Job[] = [];
  let thread: Worker | undefined;

  function start(): Worker {
    const worker = new Worker(new URL("thread.mjs", import.meta.url), { workerData: file.href, execArgv: [] });
    worker.on("message", ({ result, error }) => {
      const job = jobs.shift()!;
      if (jobs.length === 0) worker.unref(); // an idle thread keeps no process alive
      if (error) job.reject(error);
      else job.resolve(result);
    });
    // It has ended. The next call gets a new one.
    worker.on("error", (error) => {
      thread = undefined;
      for (const job of jobs.splice(0)) job.reject(error);
    });
    return worker;
  }

  return (...args: Parameters<T>): Promise<Awaited<ReturnType<T>>> =>
    new Promise((resolve, reject) => {
      thread ??= start();
      thread.ref();
      jobs.push({ args, resolve: resolve as Job["resolve"], reject });
      thread.postMessage(args);
    });
}
