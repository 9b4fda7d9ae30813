import { randomBytes } from "node:crypto";
import { networkOf } from "../networkOf";
import type { Seal } from "./Seal";

/**
 * For whom a page is shown: a browser, and the profiles with its cookies. A profile's name begins with the person or,
 * for people without an account, with their network address. What tells it from the others of the same person stands
 * behind that: "PERSON/ID".
 */
export interface Owners {
  /** Stands for the browser that may have the pages. */
  readonly browser: string;
  /** The profile for the service's pages, which ends with the session. */
  readonly session: string;
  /** The one for all other pages: one browser and account. Absent when nobody is signed in. */
  readonly account?: string | undefined;
}

const nobody = "nobody-";

export const isNobody = (profile: string) => profile.startsWith(nobody);

/** What shares one quota: a person, or everybody from one network address who isn't signed in. */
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

  /** Of a person that the service knows. */
  ofPerson(cookie: string, uid: string, session: string): Required<Owners> {
    const person = this.person(uid);
    const [browser, own] = [this.browser(cookie), this.#seal.sign(`session ${session}`)];
    return { browser, session: `${person}/${own}`, account: `${person}/${browser}` };
  }

  /** Without an account, or with an invented session. Nothing of these is stored. */
  ofNobody(cookie: string, address: string, session?: string): Owners {
    const id = session === undefined ? randomBytes(16).toString("hex") : this.#seal.sign(`session ${session}`);
    return { browser: this.browser(cookie), session: `${nobody}${networkOf(address)}/${id}` };
  }
}
