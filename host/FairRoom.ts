import { readFileSync } from "node:fs";
import type { ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { cut } from "./forward";
import { networkOf } from "./networkOf";
import { FairMemory } from "./pages/FairMemory";

type Guest = Duplex | ServerResponse;

/** For more a machine has no memory. */
const mostAtOnce = 10_000;

/**
 * Lets in so many connections and answers at a time. When there is no room for the next, the network address that has the
 * most in it loses its oldest. So none takes the room from others, and one that many people share has what nobody else wants.
 *
 * The work for them is shared out, too: each network address begins one thing, then all that runs goes on, then the next.
 */
export class FairRoom {
  /** Each with its network address. */
  readonly #inside: FairMemory<string, Guest>;
  /** What has to wait at the network addresses that have just begun something. */
  readonly #waiting = new Map<string, Map<Guest, () => void>>();

  constructor(size = Math.min(mostAtOnce, mostFiles() * 0.4)) {
    this.#inside = new FairMemory(size, size, cut);
  }

  /** `begin` isn't called for a guest that leaves before its turn. */
  enter(address: string, guest: Guest, begin?: () => void): void {
    const network = networkOf(address);
    if (this.#inside.get(guest) === undefined) {
      this.#inside.set(network, guest, network);
      guest.on("close", () => {
        this.#inside.delete(guest);
        this.#waiting.get(network)?.delete(guest);
      });
    }
    if (!begin) return;
    const before = this.#waiting.get(network);
    if (before) before.set(guest, begin);
    else {
      if (this.#waiting.size === 0) setImmediate(() => this.#beginNext());
      this.#waiting.set(network, new Map());
      begin();
    }
  }

  /** Just one, of the network address whose turn it is: new connections get in one by one, too, between such turns. */
  #beginNext(): void {
    for (const [network, waiting] of this.#waiting) {
      this.#waiting.delete(network);
      const [next] = waiting;
      if (!next) continue;
      this.#waiting.set(network, waiting);
      const [guest, begin] = next;
      waiting.delete(guest);
      begin();
      break;
    }
    if (this.#waiting.size > 0) setImmediate(() => this.#beginNext());
  }
}

/** Each connection is an open file of the process, and most need another one, to the service or a website. */
function mostFiles(): number {
  try {
    return Number(/^Max open files +(\d+)/m.exec(readFileSync("/proc/self/limits", "utf8"))?.[1] ?? Infinity);
  } catch {
    return Infinity; // other systems let a process have more
  }
}
