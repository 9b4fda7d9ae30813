import { logError } from "../../foundation/log/logger";
import { onAbort } from "../../platform/onAbort";

/** Things that wait for a handler. Each is handled once, one after the other. */
export class WaitingLine<Thing> {
  #waiting: Thing[] = [];
  #handler: ((thing: Thing) => unknown) | undefined;
  #running: Promise<void> | undefined;

  get isEmpty(): boolean {
    return this.#waiting.length === 0;
  }

  /** Resolves when the handler has finished. Without a handler things may still be waiting. */
  get done(): Promise<void> {
    return this.#running ?? Promise.resolve();
  }

  add(thing: Thing): void {
    this.#waiting.push(thing);
    this.#begin();
  }

  clear(): void {
    this.#waiting = [];
  }

  /** From now on this handler gets everything, instead of the former one, until the signal aborts. */
  handle(handler: (thing: Thing) => unknown, until: AbortSignal): void {
    if (until.aborted) return;
    this.#handler = handler;
    onAbort(until, () => {
      if (this.#handler === handler) this.#handler = undefined;
    });
    this.#begin();
  }

  #begin(): void {
    if (this.#handler && !this.isEmpty) this.#running ??= this.#run();
  }

  async #run(): Promise<void> {
    while (this.#handler && !this.isEmpty) {
      const thing = this.#waiting.shift()!;
      try {
        await this.#handler(thing);
      } catch (error) {
        logError("share", "what came from outside could not be dealt with", error);
      }
    }
    this.#running = undefined;
  }
}
