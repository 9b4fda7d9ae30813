import type { Kysely, Transaction } from "kysely";
import { type Connection, SqliteDriver, type WrittenTables } from "./SqliteDriver";

/** A watched query. It hears whether its tables have got further rows, and nothing else, since it ran last. */
export type WatchedQuery<Tables, Answer> = (sql: Kysely<Tables>, onlyAdded: boolean) => Promise<Answer>;

interface Watch {
  readonly tables: readonly PropertyKey[];
  failed: boolean;
  run(onlyAdded: boolean): void;
}

/** What a watched query tells. It fails when the first answer can't be had. Later failures leave the last answer. */
interface WatchListener<Answer> {
  answer(answer: Answer): void;
  fail(error: unknown): void;
}

/** The account that it belongs to has been left. */
export class DatabaseClosed extends Error {
  override readonly name = "DatabaseClosed";
  override readonly message = "The database has been closed.";
}

/** A database whose file is opened by the first query. */
export class Database<Tables> {
  readonly #connect: () => Connection;
  readonly #watches = new Set<Watch>();
  #kysely?: Promise<Kysely<Tables>>;
  #closed = false;

  constructor(connect: () => Connection) {
    this.#connect = connect;
  }

  async run<Result>(query: (sql: Kysely<Tables>) => Promise<Result>): Promise<Result> {
    if (this.#closed) throw new DatabaseClosed();
    this.#kysely ??= this.#open().catch((error) => {
      this.#kysely = undefined; // nobody is signed in, say: the next query tries again
      throw error;
    });
    return query(await this.#kysely);
  }

  /** Opens the file before the first screen needs it. */
  async open(): Promise<void> {
    const { anyQuery } = await import("./createKysely");
    await this.run((sql) => sql.executeQuery(anyQuery));
  }

  /** All that the queries write is there afterwards, or nothing of it. Watched queries see only the end. */
  transaction<Result>(queries: (sql: Transaction<Tables>) => Promise<Result>): Promise<Result> {
    return this.run((sql) => sql.transaction().execute(queries));
  }

  /**
   * Calls back now and once after each commit that wrote one of the tables, until it is stopped or the database closes.
   */
  watch<Answer>(
    tables: readonly (keyof Tables)[],
    query: WatchedQuery<Tables, Answer>,
    listener: WatchListener<Answer>,
  ): () => void {
    let answered = false;
    const watch = {
      tables,
      failed: false,
      run: (onlyAdded: boolean) => {
        this.run((sql) => query(sql, onlyAdded && !watch.failed)).then(
          (answer) => {
            if (!this.#watches.has(watch)) return;
            answered = true;
            watch.failed = false;
            listener.answer(answer);
          },
          (error) => {
            watch.failed = true;
            if (this.#watches.has(watch) && !answered) listener.fail(error);
          },
        );
      },
    };
    this.#watches.add(watch);
    watch.run(false);
    return () => this.#watches.delete(watch);
  }

  /** After another tab has written meanwhile. */
  runWatchesAgain(): void {
    for (const watch of this.#watches) watch.run(false);
  }

  /** The file has been opened: what could not be read before is read now. */
  runFailedWatches(): void {
    for (const watch of this.#watches) if (watch.failed) watch.run(false);
  }

  async dispose(): Promise<void> {
    this.#closed = true;
    this.#watches.clear();
    const sql = await this.#kysely?.catch(() => undefined);
    await sql?.destroy();
  }

  async #open(): Promise<Kysely<Tables>> {
    const connection = this.#connect();
    const { createKysely } = await import("./createKysely");
    return createKysely<Tables>(new SqliteDriver(connection, (tables) => this.#wakeWatches(tables)));
  }

  #wakeWatches(written: WrittenTables): void {
    for (const watch of [...this.#watches]) {
      const tables = watch.tables.map(String).filter((table) => written.has(table));
      if (tables.length > 0) watch.run(tables.every((table) => written.get(table)));
    }
  }
}

/**
 * A database within one of its running transactions, for stores that take part in it. With the database itself they
 * would wait for the transaction's end, and it for theirs.
 */
export class RunningTransaction<Tables> extends Database<Tables> {
  readonly #sql: Transaction<Tables>;

  constructor(sql: Transaction<Tables>) {
    super(() => {
      throw new Error("The transaction has its connection.");
    });
    this.#sql = sql;
  }

  override run<Result>(query: (sql: Kysely<Tables>) => Promise<Result>): Promise<Result> {
    return query(this.#sql);
  }

  override transaction<Result>(queries: (sql: Transaction<Tables>) => Promise<Result>): Promise<Result> {
    return queries(this.#sql);
  }
}
