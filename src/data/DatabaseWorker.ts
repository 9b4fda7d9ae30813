/*
 * Numbers each request and keeps its promise under that number until the reply with the same id
 * arrives, so replies may come in any order.
 */
import type { DatabaseReply, DatabaseRequest } from "./worker/DatabaseRequest";

/** The page's side of the worker that runs SQLite. */
export class DatabaseWorker {
  readonly #worker = new Worker(new URL("./worker/database.worker.ts", import.meta.url), { type: "module" });
  readonly #waiting = new Map<number, { resolve(reply: DatabaseReply): void; reject(error: Error): void }>();
  readonly #onEnd: () => void;
  #requests = 0;

  /** The worker can also end by itself, when its script can't be loaded. */
  constructor(onEnd: () => void) {
    this.#onEnd = onEnd;
    this.#worker.onerror = ({ message }) => this.end(message);
    this.#worker.onmessage = ({ data }: MessageEvent<DatabaseReply>) => {
      // A reply that carries an `error` resolves too: the caller has to look at it.
      this.#waiting.get(data.id)?.resolve(data);
      this.#waiting.delete(data.id);
    };
  }

  ask(request: Omit<DatabaseRequest, "id">): Promise<DatabaseReply> {
    const id = ++this.#requests;
    return new Promise((resolve, reject) => {
      this.#waiting.set(id, { resolve, reject });
      this.#worker.postMessage({ ...request, id } satisfies DatabaseRequest);
    });
  }

  end(reason: string): void {
    this.#worker.terminate();
    // Comes before the rejections, so that the owner has already let go of this worker when
    // callers hear of its end.
    this.#onEnd();
    for (const { reject } of this.#waiting.values()) reject(new Error(`The database worker has ended: ${reason}`));
  }
}
