import type { Database, SqlValue } from "@sqlite.org/sqlite-wasm";

/**
 * Copies what can be read of a damaged file into a new one, within a transaction of the caller's. A bad page ends the
 * way through a table from each end.
 */
export function salvage(damaged: Database, file: Database): void {
  const tables = file.selectValues("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
  for (const table of tables) {
    const namesQuery = `SELECT name FROM pragma_table_info('${table}')`;
    const known = [...readRows(damaged, namesQuery)].flat();
    const columns = file.selectValues(namesQuery).filter((name) => known.includes(name)); // an older file lacks some
    if (columns.length === 0) continue;
    const insert = file.prepare(`INSERT OR IGNORE INTO ${table} (${columns}) VALUES (${columns.map(() => "?")})`);
    for (const order of ["asc", "desc"]) {
      for (const row of readRows(damaged, `SELECT ${columns} FROM ${table} ORDER BY rowid ${order}`)) {
        insert.bind(row).step();
        insert.reset();
      }
    }
    insert.finalize();
  }
}

/** The rows before the first one that can't be read. */
function* readRows(damaged: Database, query: string): Generator<SqlValue[]> {
  let rows: ReturnType<Database["prepare"]> | undefined;
  try {
    rows = damaged.prepare(query);
    while (rows.step()) yield rows.get([]);
  } catch {
    // The rest lies on a bad page.
  } finally {
    rows?.finalize();
  }
}
