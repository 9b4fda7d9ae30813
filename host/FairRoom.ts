import { readFileSync } from "node:fs";
import type { ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { cut } from "./forward";
import { networkOf } from "./networkOf";

type Guest = Duplex | ServerResponse;

/** For more a machine has no memory. */
const mostAtOnce = 10_000;

/**
 * Lets in so many connections and answers at a time. When there is no room for the next, whoever has the most in it loses
 * the oldest. So no network address takes the room from others, and one that many people share has what nobody else wants.
 */
export class FairRoom {
  readonly #size: number;
  readonly #inside = new Map<string, Set<Guest>>();
  #count = 0;

  constructor(size = Math.min(mostAtOnce, mostFiles() * 0.8)) {
    this.#size = size;
  }

  enter(address: string, guest: Guest): void {
    const network = networkOf(address);
    const own = this.#inside.get(network) ?? new Set();
    if (own.has(guest)) return;
    this.#inside.set(network, own.add(guest));
    guest.on("close", () => this.#leave(network, guest));
    this.#count++;
    if (this.#count <= this.#size) return;
    const [greediest, [oldest]] = [...this.#inside].reduce((a, b) => (b[1].size > a[1].size ? b : a));
    this.#leave(greediest, oldest!);
    cut(oldest!);
  }

  #leave(network: string, guest: Guest): void {
    const own = this.#inside.get(network);
    if (!own?.delete(guest)) return;
    this.#count--;
    if (own.size === 0) this.#inside.delete(network);
  }
}

/** Each connection is an open file of the process. */
function mostFiles(): number {
  try {
    return Number(/^Max open files +(\d+)/m.exec(readFileSync("/proc/self/limits", "utf8"))?.[1] ?? Infinity);
  } catch {
    return Infinity; // other systems let a process have more
  }
}
