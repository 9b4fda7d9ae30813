import { randomBytes } from "node:crypto";
import { existsSync, mkdirSync, readFileSync } from "node:fs";
import { mkdir, readdir, rename, rm, rmdir, stat, utimes, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { getDomain } from "tldts";
import { CookieJar, type SerializedCookie } from "tough-cookie";
import type { PageEnvironment } from "../../src/ui/web/frameMessages";
import { FairMemory } from "./FairMemory";
import { isNobody, shareOf } from "./owners";
import type { Seal } from "./Seal";
import { mostOfSite } from "./siteCookies";

/** What the host keeps of the sites that one person visits. */
export interface Profile {
  /** The sites' names are made from it. With a new one each site finds none of its storage in the browser either. */
  readonly id: string;
  /** The main jar is "". What a page embeds has a jar of its own for each site around it. */
  jars: Map<string, CookieJar>;
  /** How many cookies were set since `tidy` ran last. */
  fresh: number;
  /** How much memory it takes, roughly, in bytes. */
  size: number;
  environment?: PageEnvironment | undefined;
}

interface KeptProfile extends Omit<Profile, "jars" | "fresh" | "size"> {
  readonly cookies: readonly KeptCookie[];
}

type KeptCookie = readonly [jar: string, cookie: SerializedCookie];

/** As many as browsers keep of all sites. */
const mostCookies = 3000;
/** Of all cookies together, in characters. */
const mostText = 1_000_000;
/** Browsers and sessions of one person. Many people who are just signing in can come from one network address. */
const mostOfPerson = 50;
const mostOpen = 200;
/** All that are open, in bytes. Those that have to go are read from the disk again. */
const mostMemory = 500 * 2 ** 20;
/** What a profile takes without its cookies, and what each cookie takes beside its text. In bytes. */
const profileSize = 2 ** 16;
const cookieSize = 400;
const saveDelay = 1000;
/** After a write that failed, say because the disk was full. */
const secondDelay = 30_000;
/** Failures that pass, as when too many files are open. What they keep from being read is there all the same. */
const passing = /^(EMFILE|ENFILE|ENOMEM|EIO)$/;
const day = 24 * 60 * 60_000;
/** A profile that nobody has used for so long is removed. In ms. */
const longestAbsence = 400 * day;

/**
 * Keeps the profiles by their names, each in a sealed file. Those of people without an account, and all without a
 * folder, are gone with the process. Hosts that share a folder don't see each other's changes: one browser must always
 * meet the same host.
 */
export class Profiles {
  readonly #seal: Seal;
  readonly #folder: string | undefined;
  readonly #open = new FairMemory<Profile>(mostOpen, mostMemory, (name, profile) => this.#save(name, profile));
  readonly #unsaved = new Map<string, NodeJS.Timeout>();
  #writing: Promise<unknown> = Promise.resolve();
  /** Profiles on their way to the disk. Until they are there, they are found here. */
  readonly #unwritten = new Map<string, Profile>();
  /** Files that are being removed. Their profiles count as gone already. */
  readonly #leaving = new Set<{ readonly file: string }>();

  constructor(seal: Seal, folder: string | undefined) {
    this.#seal = seal;
    this.#folder = folder && isMade(folder) ? folder : undefined;
    if (!this.#folder) return;
    const forget = () => void forgetAbsent(this.#folder!);
    forget();
    setInterval(forget, day).unref();
  }

  /** Fails when it can't be read for the moment: a new one would take its place, and all its logins would be gone. */
  find(name: string): Profile | undefined {
    const open = this.#open.get(name);
    if (open) return open;
    const kept = this.#read(name);
    if (kept) this.#hold(name, kept);
    return kept;
  }

  /** A new one gets the given id. */
  findOrMake(name: string, id?: string): Profile {
    return this.find(name) ?? this.#begin(name, id);
  }

  /** Forgets all there was. */
  clear(name: string): void {
    this.#begin(name);
  }

  #begin(name: string, id = randomBytes(16).toString("hex")): Profile {
    const profile: Profile = { id, jars: new Map(), fresh: 0, size: profileSize };
    this.saveSoon(name);
    this.#hold(name, profile);
    return profile;
  }

  #hold(name: string, profile: Profile): void {
    this.#open.set(shareOf(name), name, profile, profile.size);
  }

  jar(name: string, jar: string): CookieJar {
    const profile = this.findOrMake(name);
    const found = profile.jars.get(jar);
    if (found) return found;
    // An empty one takes as much room as a cookie.
    if (++profile.fresh > mostOfSite) tidy(profile);
    const made = newJar([]);
    profile.jars.set(jar, made);
    return made;
  }

  /** Hears which cookies were set. Of thousands only a few stay at any time, also where nothing is stored. */
  cookiesChanged(name: string, lines: readonly string[]): void {
    const profile = this.findOrMake(name);
    profile.fresh += lines.length;
    profile.size += lines.reduce((sum, { length }) => sum + cookieSize + length, 0);
    if (profile.fresh > mostOfSite) tidy(profile);
    this.saveSoon(name);
    this.#hold(name, profile);
  }

  saveSoon(name: string, delay = saveDelay): void {
    if (!this.#fileOf(name) || this.#unsaved.has(name)) return;
    this.#unsaved.set(name, setTimeout(() => this.#save(name), delay).unref());
  }

  /** Removes a profile, from the disk, too. With a person's name it removes all of theirs. */
  remove(name: string): void {
    for (const each of this.#open.namesOf(shareOf(name))) {
      if (each !== name && name.includes("/")) continue;
      clearTimeout(this.#unsaved.get(each));
      this.#unsaved.delete(each);
      this.#open.delete(each);
    }
    const file = this.#fileOf(name);
    if (!file) return;
    const leaving = { file };
    this.#leaving.add(leaving);
    this.#write(() => rm(file, { recursive: true, force: true }).finally(() => this.#leaving.delete(leaving)));
  }

  async close(): Promise<void> {
    for (const name of [...this.#unsaved.keys()]) this.#save(name);
    await this.#writing;
  }

  #fileOf(name: string): string | undefined {
    return this.#folder && !isNobody(name) ? join(this.#folder, name) : undefined;
  }

  #read(name: string): Profile | undefined {
    const file = this.#fileOf(name);
    if (!file || [...this.#leaving].some((each) => `${file}/`.startsWith(`${each.file}/`))) return undefined;
    const unwritten = this.#unwritten.get(name);
    if (unwritten) return unwritten;
    try {
      const kept = this.#seal.open(readFileSync(file, "utf8"), name) as KeptProfile;
      const now = new Date();
      utimes(file, now, now).catch(() => {});
      const { id, environment, cookies } = kept;
      return { id, environment, jars: jarsOf(cookies), fresh: 0, size: sizeOf(cookies) };
    } catch (error) {
      if (passing.test(String((error as NodeJS.ErrnoException).code))) throw error;
      return undefined; // there is none, or another secret sealed it
    }
  }

  #save(name: string, profile = this.#open.get(name)): void {
    const isSaved = !this.#unsaved.has(name);
    clearTimeout(this.#unsaved.get(name));
    this.#unsaved.delete(name);
    if (isSaved || !profile) return;
    const cookies = tidy(profile);
    const { id, environment } = profile;
    const sealed = this.#seal.close({ id, environment, cookies } satisfies KeptProfile, name);
    const file = this.#fileOf(name)!;
    this.#unwritten.set(name, profile);
    this.#write(async () => {
      const isNew = !existsSync(file);
      try {
        await mkdir(dirname(file), { recursive: true, mode: 0o700 });
        await writeFile(`${file}.new`, sealed, { mode: 0o600 });
        await rename(`${file}.new`, file);
      } catch (error) {
        this.saveSoon(name, secondDelay);
        throw error;
      } finally {
        if (this.#unwritten.get(name) === profile) this.#unwritten.delete(name);
      }
      if (isNew) await forgetOldest(dirname(file), mostOfPerson);
    });
  }

  /** One after the other. */
  #write(task: () => Promise<void>): void {
    this.#writing = this.#writing.then(task).catch((error) => console.error("Web pages' cookies aren't kept.", error));
  }
}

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

/** Returns the cookies that stay. Jars without any go, too. */
function tidy(profile: Profile): readonly KeptCookie[] {
  const all = cookiesOf(profile);
  const cookies = lastUsed(all);
  if (cookies.length < all.length) profile.jars = jarsOf(cookies);
  const inUse = new Set(cookies.map(([jar]) => jar));
  for (const jar of profile.jars.keys()) if (!inUse.has(jar)) profile.jars.delete(jar);
  profile.fresh = 0;
  profile.size = sizeOf(cookies);
  return cookies;
}

const textOf = ({ key = "", value = "", path }: SerializedCookie) => key.length + value.length + String(path).length;

const sizeOf = (cookies: readonly KeptCookie[]) =>
  cookies.reduce((sum, [, cookie]) => sum + cookieSize + textOf(cookie), profileSize);

const lastUse = ({ lastAccessed }: SerializedCookie) => Date.parse(String(lastAccessed)) || 0;

/** A site that sets thousands pushes out its own, and no other site's login. */
function lastUsed(cookies: readonly KeptCookie[]): readonly KeptCookie[] {
  const counts = new Map<string, number>();
  let room = mostText;
  const isKept = ([, cookie]: KeptCookie) => {
    const domain = String(cookie.domain);
    const site = getDomain(domain, { allowPrivateDomains: true }) ?? domain;
    const count = (counts.get(site) ?? 0) + 1;
    counts.set(site, count);
    if (count > mostOfSite) return false;
    room -= textOf(cookie);
    return room >= 0;
  };
  return cookies
    .toSorted(([, a], [, b]) => lastUse(b) - lastUse(a))
    .filter(isKept)
    .slice(0, mostCookies);
}

/** Makes the folder. Returns false where nothing can be written. */
function isMade(folder: string): boolean {
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    return true;
  } catch (error) {
    console.error("Web pages' cookies aren't kept.", error);
    return false;
  }
}

/** Below a folder, the last used first. Other hosts may tidy up the same one, and rename what they have just written. */
async function filesIn(folder: string): Promise<{ readonly file: string; readonly used: number }[]> {
  const files = (await readdir(folder, { recursive: true }).catch(() => [])).map((name) => join(folder, name));
  const found = await Promise.all(files.map(async (file) => ({ file, is: await stat(file).catch(() => undefined) })));
  const used = found.flatMap(({ file, is }) => (is?.isFile() ? [{ file, used: is.mtimeMs }] : []));
  return used.sort((a, b) => b.used - a.used);
}

async function forgetOldest(folder: string, most: number): Promise<void> {
  for (const { file } of (await filesIn(folder)).slice(most)) await rm(file, { force: true });
}

async function forgetAbsent(folder: string): Promise<void> {
  const absent = (await filesIn(folder)).filter(({ used }) => used < Date.now() - longestAbsence);
  for (const { file } of absent) {
    await rm(file, { force: true }).catch(() => {});
    await rmdir(dirname(file)).catch(() => {}); // when it was the last one there
  }
}
