import { CompiledQuery, Kysely, SqliteAdapter, SqliteIntrospector, SqliteQueryCompiler } from "kysely";
import type { SqliteDriver } from "./SqliteDriver";

/** Loaded with the first query, so that the first screen doesn't wait for it. */
export function createKysely<Tables>(driver: SqliteDriver): Kysely<Tables> {
  return new Kysely({
    dialect: {
      createAdapter: () => new SqliteAdapter(),
      createDriver: () => driver,
      createIntrospector: (db) => new SqliteIntrospector(db),
      createQueryCompiler: () => new SqliteQueryCompiler(),
    },
  });
}

/** Has the file opened, and does nothing else. */
export const anyQuery = CompiledQuery.raw("select 1");
