import type { CompiledQuery, DatabaseConnection, Driver, KyselyPlugin, QueryId, QueryResult } from "kysely";
import type { Statement, StatementResult } from "./worker/SqliteFile";
import type { SqlValue } from "./worker/StatementValues";

/** What runs the statements of one database file: the worker, in unit tests the engine itself. */
export interface Connection {
  execute(statement: Statement): Promise<StatementResult>;
  close(): Promise<void>;
}

const quietQueries = new WeakSet<QueryId>();

/** Writes made through `sql.withPlugin(quietly)` wake no watched query. */
export const quietly: KyselyPlugin = {
  transformQuery({ node, queryId }) {
    quietQueries.add(queryId);
    return node;
  },
  transformResult: async ({ result }) => result,
};

/** The tables that a commit wrote, each with whether it got further rows and nothing else. */
export type WrittenTables = ReadonlyMap<string, boolean>;

const writtenTable = /^(?:insert|replace|update|delete)\b.*?"(\w+)"/;
const changesRows = /^(?:update|delete)\b|\bdo update\b/;

/** Lets queries and transactions take turns on the one connection, and tells after each commit what it wrote. */
export class SqliteDriver implements Driver, DatabaseConnection {
  readonly #connection: Connection;
  readonly #onCommit: (written: WrittenTables) => void;
  #lastTurn = Promise.resolve();
  #endTurn = () => {};
  #inTransaction = false;
  #written = new Map<string, boolean>();

  constructor(connection: Connection, onCommit: (written: WrittenTables) => void) {
    this.#connection = connection;
    this.#onCommit = onCommit;
  }

  async init(): Promise<void> {}

  async acquireConnection(): Promise<DatabaseConnection> {
    const formerTurn = this.#lastTurn;
    let endTurn = () => {};
    this.#lastTurn = new Promise((resolve) => {
      endTurn = resolve;
    });
    await formerTurn;
    this.#endTurn = endTurn;
    return this;
  }

  async releaseConnection(): Promise<void> {
    this.#endTurn();
  }

  async executeQuery<Row>({ sql, parameters, queryId }: CompiledQuery): Promise<QueryResult<Row>> {
    const { columns, rows, changes, lastRowId } = await this.#execute(sql, parameters as SqlValue[]);
    const table = writtenTable.exec(sql)?.[1];
    if (table && changes > 0 && !quietQueries.has(queryId)) {
      this.#written.set(table, this.#written.get(table) !== false && !changesRows.test(sql));
    }
    if (!this.#inTransaction) this.#tellCommit();
    return {
      rows: rows.map((values) => {
        const row: Record<string, SqlValue> = {};
        for (const [index, column] of columns.entries()) row[column] = values[index]!;
        return row as Row;
      }),
      numAffectedRows: table ? BigInt(changes) : undefined,
      insertId: table ? BigInt(lastRowId) : undefined,
    };
  }

  streamQuery(): never {
    throw new Error("Rows are read at once.");
  }

  async beginTransaction(): Promise<void> {
    await this.#execute("begin");
    this.#inTransaction = true;
  }

  async commitTransaction(): Promise<void> {
    await this.#execute("commit");
    this.#inTransaction = false;
    this.#tellCommit();
  }

  async rollbackTransaction(): Promise<void> {
    // It fails when the transaction has gone by itself, which is as good.
    await this.#execute("rollback").catch(() => {});
    this.#inTransaction = false;
    this.#written.clear();
  }

  async destroy(): Promise<void> {
    await this.acquireConnection();
    await this.#connection.close();
  }

  #execute(sql: string, parameters: readonly SqlValue[] = []): Promise<StatementResult> {
    return this.#connection.execute({ sql, parameters, inTransaction: this.#inTransaction });
  }

  #tellCommit(): void {
    if (!this.#written.size) return;
    const written = this.#written;
    this.#written = new Map();
    this.#onCommit(written);
  }
}
