import initSqlite, { type Sqlite3Static } from "@sqlite.org/sqlite-wasm";

/** Loads the engine. What it tells on the console says nothing that its exceptions don't. */
export function loadSqlite(): Promise<Sqlite3Static> {
  Object.assign(globalThis, { sqlite3ApiConfig: { warn() {}, error() {} } });
  return initSqlite();
}
