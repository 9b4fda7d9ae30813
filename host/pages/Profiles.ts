import { randomBytes } from "node:crypto";
import { mkdirSync, readFileSync } from "node:fs";
import { readdir, rename, rm, stat, utimes, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { getDomain } from "tldts";
import { CookieJar, type SerializedCookie } from "tough-cookie";
import type { PageEnvironment } from "../../src/ui/web/frameMessages";
import type { Seal } from "./Seal";

/** What the host keeps of the sites that one person visits. */
export interface Profile {
  /** The sites' names are made from it. With a new one each site finds none of its storage in the browser either. */
  readonly id: string;
  /** The main jar is "". What a page embeds has a jar of its own for each site around it. */
  jars: Map<string, CookieJar>;
  environment?: PageEnvironment | undefined;
  /** The beginnings of the names under which pages have been shown. */
  readonly shown: Set<string>;
}

interface KeptProfile extends Omit<Profile, "jars" | "shown"> {
  readonly shown: readonly string[];
  readonly cookies: readonly KeptCookie[];
}

type KeptCookie = readonly [jar: string, cookie: SerializedCookie];

/** As many as browsers keep, of all sites and of one. */
const mostCookies = 3000;
export const mostOfSite = 180;
const mostOpen = 1000;
const saveDelay = 1000;
const day = 24 * 60 * 60_000;
/** Whoever hasn't come for so long begins anew, in ms. */
const longestAbsence = 400 * day;

/**
 * Keeps a sealed file for each owner of a profile. What belongs to nobody, and all without a folder, is gone with the
 * process. Hosts that share a folder don't see each other's changes: one browser must always meet the same host.
 */
export class Profiles {
  readonly #seal: Seal;
  readonly #folder: string | undefined;
  readonly #open = new Map<string, Profile>();
  readonly #unsaved = new Map<string, NodeJS.Timeout>();
  #writing: Promise<unknown> = Promise.resolve();

  constructor(seal: Seal, folder: string | undefined) {
    this.#seal = seal;
    this.#folder = folder && isMade(folder) ? folder : undefined;
    if (!this.#folder) return;
    const forget = () => void forgetAbsent(this.#folder!);
    forget();
    setInterval(forget, day).unref();
  }

  find(owner: string): Profile | undefined {
    const profile = this.#open.get(owner) ?? this.#read(owner);
    if (profile) this.#remember(owner, profile);
    return profile;
  }

  /** A new one gets the given id. */
  findOrMake(owner: string, id?: string): Profile {
    return this.find(owner) ?? this.#begin(owner, id);
  }

  /** Forgets all there was. */
  clear(owner: string): void {
    this.#begin(owner);
  }

  #begin(owner: string, id = randomBytes(16).toString("hex")): Profile {
    const profile: Profile = { id, jars: new Map(), shown: new Set() };
    this.#remember(owner, profile);
    this.saveSoon(owner);
    return profile;
  }

  jar(owner: string, name: string): CookieJar {
    const { jars } = this.findOrMake(owner);
    const jar = jars.get(name) ?? newJar([]);
    jars.set(name, jar);
    return jar;
  }

  saveSoon(owner: string): void {
    if (!this.#fileOf(owner) || this.#unsaved.has(owner) || !this.#open.has(owner)) return;
    this.#unsaved.set(owner, setTimeout(() => this.#save(owner), saveDelay).unref());
  }

  async close(): Promise<void> {
    for (const owner of [...this.#unsaved.keys()]) this.#save(owner);
    await this.#writing;
  }

  /** The last used is the last to go. */
  #remember(owner: string, profile: Profile): void {
    this.#open.delete(owner);
    this.#open.set(owner, profile);
    const [oldest] = this.#open.keys();
    if (this.#open.size > mostOpen && !this.#unsaved.has(oldest!)) this.#open.delete(oldest!);
  }

  #fileOf(owner: string): string | undefined {
    return this.#folder && !isNobody(owner) ? join(this.#folder, owner) : undefined;
  }

  #read(owner: string): Profile | undefined {
    const file = this.#fileOf(owner);
    if (!file) return undefined;
    try {
      const kept = this.#seal.open(readFileSync(file, "utf8"), owner) as KeptProfile;
      const now = new Date();
      utimes(file, now, now).catch(() => {});
      const { id, environment, cookies, shown } = kept;
      return { id, environment, jars: jarsOf(cookies), shown: new Set(shown) };
    } catch {
      return undefined; // there is none, or another secret sealed it
    }
  }

  #save(owner: string): void {
    clearTimeout(this.#unsaved.get(owner));
    this.#unsaved.delete(owner);
    const profile = this.#open.get(owner)!;
    const all = cookiesOf(profile);
    const cookies = lastUsed(all);
    if (cookies.length < all.length) profile.jars = jarsOf(cookies);
    const { id, environment, shown } = profile;
    const sealed = this.#seal.close({ id, environment, cookies, shown: [...shown] } satisfies KeptProfile, owner);
    const file = this.#fileOf(owner)!;
    this.#write(async () => {
      await writeFile(`${file}.new`, sealed, { mode: 0o600 });
      await rename(`${file}.new`, file);
    });
  }

  /** One after the other. */
  #write(task: () => Promise<void>): void {
    this.#writing = this.#writing.then(task).catch((error) => console.error("Web pages' cookies aren't kept.", error));
  }
}

const nobody = "nobody-";

/** Somebody without an account, whom only the same browser finds again. */
export const newOwner = (browser: string) => nobodyWith(browser + randomBytes(16).toString("hex"));
export const nobodyWith = (name: string) => nobody + name;
export const isNobody = (owner: string) => owner.startsWith(nobody);

function newJar(cookies: SerializedCookie[]): CookieJar {
  return CookieJar.deserializeSync({
    version: "",
    storeType: null,
    rejectPublicSuffixes: true,
    looseMode: true,
    cookies,
  });
}

function jarsOf(cookies: readonly KeptCookie[]): Profile["jars"] {
  const inJar = (name: string) => cookies.filter(([jar]) => jar === name).map(([, cookie]) => cookie);
  return new Map([...new Set(cookies.map(([name]) => name))].map((name) => [name, newJar(inJar(name))]));
}

function cookiesOf({ jars }: Profile): KeptCookie[] {
  return [...jars].flatMap(([name, jar]) => jar.serializeSync()!.cookies.map((cookie) => [name, cookie] as const));
}

const lastUse = ({ lastAccessed }: SerializedCookie) => Date.parse(String(lastAccessed)) || 0;

/** A site that sets thousands pushes out its own, and no other site's login. */
function lastUsed(cookies: readonly KeptCookie[]): readonly KeptCookie[] {
  const counts = new Map<string, number>();
  const isKept = ([, { domain }]: KeptCookie) => {
    const site = getDomain(String(domain), { allowPrivateDomains: true }) ?? String(domain);
    counts.set(site, (counts.get(site) ?? 0) + 1);
    return counts.get(site)! <= mostOfSite;
  };
  return cookies
    .toSorted(([, a], [, b]) => lastUse(b) - lastUse(a))
    .filter(isKept)
    .slice(0, mostCookies);
}

/** False where nothing can be written. */
function isMade(folder: string): boolean {
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    return true;
  } catch (error) {
    console.error("Web pages' cookies aren't kept.", error);
    return false;
  }
}

/** Other hosts may tidy up the same folder, and rename what they have just written. */
async function forgetAbsent(folder: string): Promise<void> {
  for (const name of await readdir(folder).catch(() => [])) {
    const file = join(folder, name);
    const found = await stat(file).catch(() => undefined);
    if (found && found.mtimeMs < Date.now() - longestAbsence) await rm(file, { force: true }).catch(() => {});
  }
}
