import { Database } from "./Database";
import type { Connection } from "./SqliteDriver";
import type { CoreTables } from "./tables/coreTables";
import { coreSchema } from "./worker/coreSchema";
import { loadSqlite } from "./worker/loadSqlite";
import type { Schema } from "./worker/migrate";
import { SqliteFile } from "./worker/SqliteFile";

/** For tests: a new database of the same engine, in memory. */
export async function memoryConnection(schema: Schema): Promise<Connection> {
  const sqlite3 = await loadSqlite();
  const file = new SqliteFile(sqlite3, new sqlite3.oo1.DB(":memory:"), schema);
  return {
    execute: async (statement) => file.execute(statement),
    close: async () => file.close(),
  };
}

/** For tests: an account's database in memory. */
export async function memoryCoreDatabase(): Promise<Database<CoreTables>> {
  const connection = await memoryConnection(coreSchema);
  return new Database(() => connection);
}
