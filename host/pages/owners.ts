import { randomBytes } from "node:crypto";
import { networkOf } from "../networkOf";
import type { Seal } from "./Seal";

/**
 * For whom pages are shown, and whose profiles count for them. A profile is named by whose it is, a person or nobody at a
 * network address, and by what tells it from this one's others: "PERSON/ID".
 */
export interface Owners {
  /** Stands for the browser that may have the pages. */
  readonly browser: string;
  /** The profile for the service's pages, which ends with the session. */
  readonly session: string;
  /** The one for all other pages: one browser and account. Absent for whoever isn't signed in. */
  readonly account?: string | undefined;
}

const nobody = "nobody-";

export const isNobody = (profile: string) => profile.startsWith(nobody);

/** Who has to make do with one share of what the host has: a person, or all nobodies of a network address. */
export const shareOf = (profile: string) => profile.split("/", 1)[0]!;

export class OwnerNames {
  readonly #seal: Seal;

  constructor(seal: Seal) {
    this.#seal = seal;
  }

  browser(cookie: string): string {
    return this.#seal.sign(`browser ${cookie}`);
  }

  person(uid: string): string {
    return this.#seal.sign(`person ${uid}`);
  }

  /** Of somebody whom the service knows. */
  ofPerson(cookie: string, uid: string, session: string): Required<Owners> {
    const person = this.person(uid);
    const [browser, own] = [this.browser(cookie), this.#seal.sign(`session ${session}`)];
    return { browser, session: `${person}/${own}`, account: `${person}/${browser}` };
  }

  /** Somebody without an account, or with an invented session, of whom nothing is stored. */
  ofNobody(cookie: string, address: string, session?: string): Owners {
    const id = session === undefined ? randomBytes(16).toString("hex") : this.#seal.sign(`session ${session}`);
    return { browser: this.browser(cookie), session: `${nobody}${networkOf(address)}/${id}` };
  }
}
