import type { Database } from "@sqlite.org/sqlite-wasm";

export interface Schema {
  readonly version: number;
  create(file: Database): void;
  /** Brings a file of an older version to this one. Every version after the first needs it. */
  upgrade?(file: Database, from: number): void;
  /** Removes what belongs to a former run of the app. Returns the messages among it, as they were stored. */
  cleanUp?(file: Database): readonly string[];
}

/** A newer version of the app has written the file. An old one, still open or cached, must not touch it. */
export class NewerVersionError extends Error {
  override readonly name = "NewerVersionError";
}

/**
 * Makes the file what the schema says, in one transaction, and returns the version that it had before. A new file is
 * filled in the same transaction. After a failure the caller closes the file, which takes everything back.
 */
export function migrate(file: Database, schema: Schema, fill?: (file: Database) => void): number {
  const from = Number(file.selectValue("pragma user_version"));
  if (from > schema.version) {
    throw new NewerVersionError(`The database has version ${from}, this app knows ${schema.version}. Reload it.`);
  }
  if (from > 0 && from < schema.version && !schema.upgrade) {
    throw new Error(`There is no way from version ${from} of the database to ${schema.version}.`);
  }
  file.exec("begin");
  if (from === 0) {
    schema.create(file);
    fill?.(file);
  } else if (from < schema.version) schema.upgrade?.(file, from);
  if (from !== schema.version) file.exec(`pragma user_version = ${schema.version}`);
  file.exec("commit");
  return from;
}
