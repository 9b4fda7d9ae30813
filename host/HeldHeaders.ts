import type { IncomingMessage, ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { networkOf } from "./networkOf";
import { FairMemory } from "./pages/FairMemory";

/** In bytes. Few requests have more, and those of all others take little memory. */
const usualSize = 2 ** 14;
const mostOfAll = 2 ** 28;
/** What each name and each value takes beside its letters. There can be a thousand short ones. */
const sizeOfEmpty = 50;

/**
 * Limits the memory for long headers and for many, which stay until a request and its answer have both ended. When there
 * are too many of them, the network address with the most such requests loses its oldest.
 */
export class HeldHeaders {
  readonly #held: FairMemory<string, IncomingMessage>;

  constructor(most = mostOfAll) {
    this.#held = new FairMemory(Infinity, most, ({ socket }) => socket.destroy());
  }

  /** `answer` is the socket itself when that becomes a websocket. */
  hold(address: string, request: IncomingMessage, answer: ServerResponse | Duplex): void {
    const size = request.rawHeaders.reduce((sum, text) => sum + text.length + sizeOfEmpty, request.url!.length);
    if (size <= usualSize) return;
    const network = networkOf(address);
    this.#held.set(network, request, network, size);
    let open = 2;
    const end = () => {
      open -= 1;
      // When a connection closes, only the answer whose turn it is says so.
      if (open === 0 || request.socket.destroyed) this.#held.delete(request);
    };
    request.once("close", end);
    answer.once("close", end);
  }
}

export const heldHeaders = new HeldHeaders();
