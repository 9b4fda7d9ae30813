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

/** For who wants the file to be open and nothing else. */
export const anyQuery = CompiledQuery.raw("select 1");
