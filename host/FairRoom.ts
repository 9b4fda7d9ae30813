import { readFileSync } from "node:fs";
import type { ClientRequest, ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { cut } from "./forward";
import { networkOf } from "./networkOf";
import { FairMemory } from "./pages/FairMemory";

type Guest = ClientRequest | Duplex | ServerResponse;

/** A machine has no memory for more. */
const mostAtOnce = 10_000;
/** For which new connections hold up what waits, in ms. */
const longestPause = 20;

/**
 * Limits how many connections and answers are open at a time. When it is full, the network address that has the most
 * loses its oldest. So no address takes the room from others, and many people behind one address have all that is free.
 *
 * Work begins in turns, too: each network address begins one thing, then all that runs goes on, then the next address
 * begins one. Before that, new connections come in: Node takes one in each time, and a quiet address can stand behind
 * thousands of another one's.
 */
export class FairRoom {
  /** Each with its network address. */
  readonly #inside: FairMemory<string, Guest>;
  /** What waits for its turn, by network address. */
  readonly #waiting = new Map<string, Map<Guest, () => void>>();
  #hasCome = false;
  #lastTurn = 0;

  constructor(size = Math.min(mostAtOnce, mostFiles() * 0.3)) {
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
    if (!begin) {
      this.#hasCome = true;
      return;
    }
    const before = this.#waiting.get(network);
    if (before) before.set(guest, begin);
    else {
      if (this.#waiting.size === 0) {
        this.#lastTurn = performance.now();
        setImmediate(() => this.#takeTurn());
      }
      this.#waiting.set(network, new Map());
      begin();
    }
  }

  #takeTurn(): void {
    const isPause = this.#hasCome && performance.now() < this.#lastTurn + longestPause;
    this.#hasCome = false;
    if (!isPause) {
      this.#lastTurn = performance.now();
      this.#beginNext();
    }
    if (this.#waiting.size > 0) setImmediate(() => this.#takeTurn());
  }

  /** Begins just one, of the network address whose turn it is. */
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
  }
}

/**
 * Each connection is an open file of the process. Most need another one, to the service or a website, and the local
 * service in the same process has a third.
 */
export function mostFiles(): number {
  try {
    return Number(/^Max open files +(\d+)/m.exec(readFileSync("/proc/self/limits", "utf8"))?.[1] ?? Infinity);
  } catch {
    return Infinity; // other systems let a process have more
  }
}
