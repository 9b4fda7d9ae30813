import { files } from "../../platform/files";
import { logWarning } from "../log/logger";
import { mediaAddress } from "../requests/webAddresses";
import { sha256 } from "../values/sha256";

const dayMs = 24 * 60 * 60 * 1000;

/** The file system keeps no media types, so each file begins with its own, filled up with blanks. */
const typeLength = 100;

interface Limits {
  /** Older files count as missing. */
  readonly maxDays: number;
  readonly maxFiles?: number;
  /** In bytes. Larger files aren't kept. */
  readonly largestFile?: number;
}

/**
 * A lasting store of files under keys, cleaned by age and number. What the file system knows of a file is all the
 * bookkeeping there is, so that nothing can get out of step, neither by a crash nor by another tab.
 */
export class FileCache {
  readonly #folder: string;
  readonly #maxAge: number;
  readonly #maxFiles: number;
  readonly #largestFile: number;
  readonly #downloads = new Map<string, Promise<Blob>>();
  /** What is being written, by its key. */
  readonly #writes = new Map<string, Promise<unknown>>();
  /** The keys of what was removed, perhaps while it was on its way. */
  readonly #removed = new Set<string>();
  /** How many files may still come before the next cleaning. The first one in each run cleans. */
  #room = 0;

  constructor(
    name: string,
    { maxDays, maxFiles = Number.POSITIVE_INFINITY, largestFile = Number.POSITIVE_INFINITY }: Limits,
  ) {
    this.#folder = `caches/${name}`;
    this.#maxAge = maxDays * dayMs;
    this.#maxFiles = maxFiles;
    this.#largestFile = largestFile;
  }

  async getFile(key: string): Promise<Blob | undefined> {
    const file = await files.read(await this.#path(key));
    if (!file || file.size < typeLength || this.#isStale(file)) return undefined; // a page that was left leaves it empty
    const type = await file.slice(0, typeLength).text();
    return file.slice(typeLength, file.size, type.trimEnd());
  }

  async putFile(key: string, file: Blob): Promise<void> {
    if (file.size > this.#largestFile) return;
    const write = this.#write(key, file);
    this.#writes.set(key, write);
    await write.finally(() => this.#writes.delete(key));
  }

  async removeFile(key: string): Promise<void> {
    await this.#writes.get(key)?.catch(() => {}); // or the file would come back
    this.#removed.add(key);
    await files.remove(await this.#path(key));
  }

  async clear(): Promise<void> {
    await files.remove(this.#folder);
    this.#room = 0;
  }

  /** The file at a web address, downloaded when the cache has none. Fails when it can't be had. */
  async fetchFile(address: string, key = address): Promise<Blob> {
    const cached = await this.getFile(key);
    if (cached) return cached;
    const running = this.#downloads.get(key);
    if (running) return running;
    this.#removed.delete(key);
    const download = downloadFile(address);
    this.#downloads.set(key, download);
    download
      // It may have been removed meanwhile, as at the end of a temporary chat.
      .then((file) => (this.#removed.has(key) ? undefined : this.putFile(key, file)))
      .catch((error) => logWarning("FileCache", `${this.#folder} keeps no copy of ${key}`, error))
      .finally(() => this.#downloads.delete(key));
    return download;
  }

  async #write(key: string, file: Blob): Promise<void> {
    if (this.#room <= 0) await this.#clean();
    this.#room--;
    await files.write(await this.#path(key), new Blob([file.type.slice(0, typeLength).padEnd(typeLength), file]));
  }

  async #clean(): Promise<void> {
    this.#room = Number.POSITIVE_INFINITY; // one cleaning at a time
    const paths = (await files.list(this.#folder)).map((name) => `${this.#folder}/${name}`);
    const found = await Promise.all(paths.map(async (path) => ({ path, file: await files.read(path) })));
    const fresh = found
      .filter(({ file }) => file && !this.#isStale(file))
      .sort((left, right) => right.file!.lastModified - left.file!.lastModified);
    // A full cache makes room for several files at once, since each cleaning looks at all of them.
    const kept = fresh.slice(0, fresh.length < this.#maxFiles ? undefined : Math.floor(this.#maxFiles * 0.9));
    this.#room = this.#maxFiles - kept.length;
    const keptPaths = new Set(kept.map(({ path }) => path));
    await Promise.all(paths.filter((path) => !keptPaths.has(path)).map((path) => files.remove(path)));
  }

  #isStale(file: File): boolean {
    return Date.now() - file.lastModified > this.#maxAge;
  }

  async #path(key: string): Promise<string> {
    return `${this.#folder}/${await sha256(key)}`;
  }
}

/** The browser's own cache gets no second copy, which would stay when the one here is removed. */
async function downloadFile(address: string): Promise<Blob> {
  const response = await fetch(mediaAddress(address), { cache: "no-store" });
  if (!response.ok) throw new Error(`${address} answered ${response.status}`);
  return response.blob();
}
