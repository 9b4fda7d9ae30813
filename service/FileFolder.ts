import { randomUUID } from "node:crypto";
import { createWriteStream } from "node:fs";
import { type FileHandle, mkdir, mkdtemp, open, readdir, rename, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Readable } from "node:stream";
import { pipeline } from "node:stream/promises";

/** The bytes of uploaded files, each under its id. */
export class FileFolder {
  readonly #isTemporary: boolean;
  #folder: Promise<string> | undefined;

  /** Without a folder the files last until `close`. */
  constructor(folder?: string) {
    this.#isTemporary = folder === undefined;
    if (folder) this.#folder = removeParts(folder);
  }

  /** Leaves nothing behind when the bytes break off. */
  async write(id: string, bytes: Readable): Promise<void> {
    this.#folder ??= mkdtemp(join(tmpdir(), "tessor-files-"));
    const folder = await this.#folder;
    await mkdir(folder, { recursive: true, mode: 0o700 });
    const unfinished = join(folder, `${randomUUID()}.part`);
    try {
      await pipeline(bytes, createWriteStream(unfinished));
      await rename(unfinished, join(folder, id));
    } finally {
      await rm(unfinished, { force: true });
    }
  }

  async open(id: string): Promise<FileHandle> {
    return open(join((await this.#folder) ?? "", id));
  }

  async close(): Promise<void> {
    if (this.#isTemporary && this.#folder) await rm(await this.#folder, { recursive: true });
  }
}

/** What was coming in when the process ended. Where nothing can be removed it stays. */
async function removeParts(folder: string): Promise<string> {
  const names = await readdir(folder).catch(() => []);
  await Promise.allSettled(names.filter((name) => name.endsWith(".part")).map((name) => rm(join(folder, name))));
  return folder;
}
