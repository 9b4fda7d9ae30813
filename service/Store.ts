import { appendFileSync, closeSync, existsSync, mkdirSync, openSync, readFileSync, renameSync, rmSync } from "node:fs";
import { appendFile } from "node:fs/promises";
import { dirname } from "node:path";

/** Records by key. A changed record has to be set again, so that it is written. */
export class Table<T> {
  readonly #records: Map<string, T>;
  readonly #changed: (key: string) => void;

  constructor(records: Map<string, T>, changed: (key: string) => void) {
    this.#records = records;
    this.#changed = changed;
  }

  get(key: string): T | undefined {
    return this.#records.get(key);
  }

  set(key: string, record: T): T {
    this.#records.set(key, record);
    this.#changed(key);
    return record;
  }

  delete(key: string): void {
    if (this.#records.delete(key)) this.#changed(key);
  }

  /** The keys that start so, and their records. */
  entries(start = ""): [key: string, record: T][] {
    return [...this.#records].filter(([key]) => key.startsWith(start));
  }
}

type Line = readonly [table: string, key: string, record: unknown];

const batchMs = 500;

/**
 * Tables in one file. Each line holds a record's latest version, or null for a deleted one, so a change costs one line
 * and not the whole file; each start writes the file afresh. A line that a crash cut short is left out.
 */
export class Store {
  readonly #file: string | undefined;
  readonly #tables = new Map<string, Map<string, unknown>>();
  readonly #unwritten = new Map<string, readonly [table: string, key: string]>();
  #timer: NodeJS.Timeout | undefined;
  #writing: Promise<void> = Promise.resolve();

  /** Without a file everything stays in memory. */
  constructor(file?: string) {
    this.#file = file;
    if (file) this.#load(file);
  }

  table<T>(name: string): Table<T> {
    return new Table(this.#recordsOf(name) as Map<string, T>, (key) => {
      if (!this.#file) return;
      this.#unwritten.set(`${name} ${key}`, [name, key]);
      this.#timer ??= setTimeout(() => this.#write(), batchMs);
    });
  }

  async close(): Promise<void> {
    this.#write();
    await this.#writing;
  }

  #recordsOf(table: string): Map<string, unknown> {
    const records = this.#tables.get(table) ?? new Map<string, unknown>();
    this.#tables.set(table, records);
    return records;
  }

  #load(file: string): void {
    mkdirSync(dirname(file), { recursive: true });
    for (const [table, key, record] of readLines(file)) {
      if (record === null) this.#recordsOf(table).delete(key);
      else this.#recordsOf(table).set(key, record);
    }
    try {
      this.#writeAfresh(file);
    } catch (error) {
      rmSync(`${file}.new`, { force: true, recursive: true }); // the former file stays, say on a full disk
      tellFailure(error);
    }
  }

  #writeAfresh(file: string): void {
    const fresh = openSync(`${file}.new`, "w", 0o600);
    try {
      for (const [table, records] of this.#tables) {
        for (const [key, record] of records) appendFileSync(fresh, lineOf([table, key, record]));
      }
    } finally {
      closeSync(fresh);
    }
    renameSync(`${file}.new`, file);
  }

  #write(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const file = this.#file;
    if (!file || this.#unwritten.size === 0) return;
    const lines = [...this.#unwritten.values()].map(([table, key]) =>
      lineOf([table, key, this.#recordsOf(table).get(key) ?? null]),
    );
    const written = [...this.#unwritten];
    this.#unwritten.clear();
    this.#writing = this.#writing
      .then(() => appendFile(file, `\n${lines.join("")}`)) // a full disk may have cut the last line short
      .catch((error) => {
        for (const [name, place] of written) this.#unwritten.set(name, place); // they go with the next ones
        tellFailure(error);
      });
  }
}

function tellFailure(error: unknown): void {
  console.error(`The local service can't keep its state: ${(error as Error).message}`);
}

function lineOf(line: Line): string {
  return `${JSON.stringify(line)}\n`;
}

/** Line by line, because the whole file may be longer than a text can be. */
function* readLines(file: string): Generator<Line> {
  if (!existsSync(file)) return;
  const bytes = readFileSync(file);
  let start = 0;
  while (start < bytes.length) {
    const end = bytes.indexOf("\n", start);
    const line = bytes.toString("utf8", start, end < 0 ? undefined : end);
    start = end < 0 ? bytes.length : end + 1;
    try {
      yield JSON.parse(line) as Line;
    } catch {} // a crash cut it short
  }
}
