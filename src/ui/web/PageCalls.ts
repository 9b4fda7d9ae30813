/*
 * Pairs what the app asks of a page with the results that come back as separate messages. `call`
 * numbers each request and leaves its resolver in `#waiting`; `take` settles the one with the
 * result's number, and `end` settles all with nothing. An error from the page, a missing value or
 * a code other than 0 makes `call` reject.
 */
import { logInfo } from "../../foundation/log/logger";
import { anyJson, integer, optional, record, text } from "../../foundation/record";
import type { AppMessage, PageMessage } from "./frameMessages";

/** Reading a long page takes a while. In ms. */
const longestCall = 30_000;
export const nothingAnswered = "call js empty result";

const BridgeReply = record("BridgeReply", { code: integer, data: anyJson, msg: optional(text) });

type Result = Extract<PageMessage, { type: "result" }>;

/** What the app has asked of the page in a frame. */
export class PageCalls {
  readonly #send: (message: AppMessage) => void;
  readonly #waiting = new Map<number, (result?: Result) => void>();
  #last = 0;

  constructor(send: (message: AppMessage) => void) {
    this.#send = send;
  }

  async call(method: string, args: readonly unknown[]): Promise<string> {
    const call = ++this.#last;
    const result = await new Promise<Result | undefined>((resolve) => {
      // Stored before sending, so that even an immediate result finds its resolver.
      this.#waiting.set(call, resolve);
      // Resolves with nothing, as `end` does. After an answer the timer still fires, but a settled
      // promise ignores it.
      setTimeout(resolve, longestCall);
      this.#send({ type: "call", call, data: JSON.stringify({ method, args }) });
    });
    // A result that comes after the time limit finds no entry and is dropped.
    this.#waiting.delete(call);
    logInfo("TessorJSBridge", `_nativeCallSyncJS: ${method} ${result?.error === undefined && !!result}`);
    if (result?.error !== undefined) throw new Error(String(result.error));
    if (typeof result?.value !== "string") throw new Error(nothingAnswered);
    const { code, data, msg } = BridgeReply.read(JSON.parse(result.value));
    if (code !== 0) throw new Error(msg);
    // Text stays without quotes, anything else becomes JSON: "x" gives x, an object with a = 1
    // gives {"a":1}, and no data gives null.
    return typeof data === "string" ? data : JSON.stringify(data ?? null);
  }

  take(result: Result): void {
    this.#waiting.get(result.call)?.(result);
  }

  /** The page is gone, and answers nothing any more. */
  end(): void {
    for (const resolve of this.#waiting.values()) resolve();
  }
}
