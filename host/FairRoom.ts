import { readFileSync } from "node:fs";
import type { ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { cut } from "./forward";
import { networkOf } from "./networkOf";
import { FairMemory } from "./pages/FairMemory";

type Guest = Duplex | ServerResponse;

/** A machine has no memory for more. */
const mostAtOnce = 10_000;

/**
 * Limits how many connections and answers are open at a time. When it is full, the network address that has the most
 * loses its oldest. So no address takes the room from others, and many people behind one address have all that is free.
 *
 * Work begins in turns, too: each network address begins one thing, then all that runs goes on, then the next address
 * begins one.
 */
export class FairRoom {
  /** Each with its network address. */
  readonly #inside: FairMemory<string, Guest>;
  /** What waits for its turn, by network address. */
  readonly #waiting = new Map<string, Map<Guest, () => void>>();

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
    if (!begin) return;
    const before = this.#waiting.get(network);
    if (before) before.set(guest, begin);
    else {
      if (this.#waiting.size === 0) setImmediate(() => this.#beginNext());
      this.#waiting.set(network, new Map());
      begin();
    }
  }

  /** Begins just one, of the network address whose turn it is. New connections get in between such turns. */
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
