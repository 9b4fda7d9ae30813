import type { Database, PreparedStatement, Sqlite3Static } from "@sqlite.org/sqlite-wasm";
import { clearJournal, journalSize } from "./clearJournal";
import { keepReserve } from "./keepReserve";
import { migrate, type Schema } from "./migrate";
import { type SqlValue, StatementValues } from "./StatementValues";

export interface Statement {
  readonly sql: string;
  readonly parameters: readonly SqlValue[];
  /** Set within a transaction. The statement fails when that is gone: the disk was full, or another tab took over. */
  readonly inTransaction: boolean;
}

export interface StatementResult {
  readonly columns: readonly string[];
  readonly rows: readonly (readonly SqlValue[])[];
  readonly changes: number;
  readonly lastRowId: number;
}

interface Beginning {
  /** Whether what belongs to a former run of the app goes. */
  readonly cleansUp?: boolean | undefined;
  /** Gives a new file its first content. Without all of it the file stays new. */
  readonly fill?: ((file: Database) => void) | undefined;
}

/** Longer ones are lists of values, which hardly come a second time. */
const longestKeptStatement = 1000;

/** One open database file, brought to the newest version. */
export class SqliteFile {
  readonly #sqlite3: Sqlite3Static;
  readonly #file: Database;
  readonly #values: StatementValues;
  readonly #prepared = new Map<string, PreparedStatement>();
  /** Something has been deleted since the journal was cleared. At first a former run of the app may have done that. */
  #hasDeleted = true;
  /** The version that the file had before, 0 for a new one. */
  readonly formerVersion: number;
  /** The messages that a former run of the app left and that are gone now. */
  readonly removedMessages: readonly string[];

  constructor(sqlite3: Sqlite3Static, file: Database, schema: Schema, { cleansUp, fill }: Beginning = {}) {
    this.#sqlite3 = sqlite3;
    this.#file = file;
    this.#values = new StatementValues(sqlite3);
    try {
      // A call of the file system takes long, whatever it carries: with large pages many rows are written twice as fast.
      file.exec("pragma page_size = 32768; pragma cache_size = -8000; pragma locking_mode = exclusive");
      file.exec(`pragma journal_mode = persist; pragma journal_size_limit = ${journalSize}`);
      file.exec("pragma secure_delete = on");
      this.formerVersion = migrate(file, schema, fill);
      this.removedMessages = cleansUp ? this.#cleanUp(schema) : [];
    } catch (error) {
      file.close();
      throw error;
    }
  }

  get #isInTransaction(): boolean {
    return !this.#sqlite3.capi.sqlite3_get_autocommit(this.#file);
  }

  execute({ sql, parameters, inTransaction }: Statement): StatementResult {
    if (inTransaction && !this.#isInTransaction) throw new Error("The transaction has been rolled back.");
    const statement = this.#prepared.get(sql) ?? this.#file.prepare(sql);
    try {
      this.#values.bind(statement, parameters);
      const rows: SqlValue[][] = [];
      while (statement.step()) rows.push(this.#values.readRow(statement));
      const result = {
        columns: statement.columnCount ? statement.getColumnNames() : [],
        rows,
        changes: this.#file.changes(),
        lastRowId: Number(this.#sqlite3.capi.sqlite3_last_insert_rowid(this.#file)),
      };
      this.#hasDeleted ||= sql.startsWith("delete") && result.changes > 0;
      if (this.#hasDeleted && !this.#isInTransaction) this.#finishDeletion();
      if (sql.length > longestKeptStatement) statement.finalize();
      else this.#prepared.set(sql, statement.reset(true));
      return result;
    } catch (error) {
      this.#prepared.delete(sql);
      statement.finalize();
      throw error;
    }
  }

  /** Nothing of what has gone stays in the journal. */
  #finishDeletion(): void {
    const cleared = clearJournal(this.#sqlite3, this.#file);
    this.#hasDeleted = !cleared;
    if (cleared) keepReserve(this.#file, cleared.isDeviceFull);
  }

  /** What can't go now, as on a full device, goes with the next run of the app. */
  #cleanUp(schema: Schema): readonly string[] {
    try {
      return schema.cleanUp?.(this.#file) ?? [];
    } catch (error) {
      if (this.#isInTransaction) throw error; // its transaction would go on
      return [];
    }
  }

  close(): void {
    for (const statement of this.#prepared.values()) statement.finalize();
    this.#file.close();
  }
}
