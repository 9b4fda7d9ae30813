import type { Database } from "@sqlite.org/sqlite-wasm";

/**
 * Copies what can be read of a damaged file into a new one, within a transaction of the caller's. A bad page ends the
 * way through a table from each end.
 */
export function salvage(damaged: Database, file: Database): void {
  const tables = file.selectValues("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
  for (const table of tables as string[]) {
    const columns = file.selectValues("SELECT name FROM pragma_table_info(?)", [table]) as string[];
    const insert = file.prepare(`INSERT OR IGNORE INTO ${table} (${columns}) VALUES (${columns.map(() => "?")})`);
    for (const order of ["asc", "desc"])
      copyRows(damaged, `SELECT ${columns} FROM ${table} ORDER BY rowid ${order}`, insert);
    insert.finalize();
  }
}

function copyRows(damaged: Database, query: string, insert: ReturnType<Database["prepare"]>): void {
  let rows: ReturnType<Database["prepare"]> | undefined;
  try {
    rows = damaged.prepare(query);
    while (rows.step()) {
      insert.bind(rows.get([])).step();
      insert.reset();
    }
  } catch {
    // From here on it can't be read.
  } finally {
    rows?.finalize();
  }
}
