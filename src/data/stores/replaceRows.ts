import type { Insertable, Kysely } from "kysely";
import type { CoreTables } from "../tables/coreTables";

/** How many rows one statement takes: SQLite binds 32,766 values at most. */
const rowsPerStatement = 1000;

/** Stores rows, each in the place of the one that has its key. */
export async function replaceRows<Table extends keyof CoreTables>(
  sql: Kysely<CoreTables>,
  table: Table,
  rows: readonly Insertable<CoreTables[Table]>[],
): Promise<void> {
  for (let start = 0; start < rows.length; start += rowsPerStatement) {
    const part = rows.slice(start, start + rowsPerStatement);
    await sql.insertInto(table).orReplace().values(part).execute();
  }
}
