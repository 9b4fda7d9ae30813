import type { ColumnType } from "kysely";
import { logError } from "../../foundation/log/logger";
import { type Codec, type FieldsOf, snakeCase } from "../../foundation/record";
import type { SqlValue } from "../worker/StatementValues";
import type { RecoveringCodec } from "./columns";

type SnakeCase<Name extends string> = Name extends `${infer First}${infer Rest}`
  ? `${First extends Lowercase<First> ? First : `_${Lowercase<First>}`}${SnakeCase<Rest>}`
  : "";

/** A table as queries see it. */
export type Columns<Row> = {
  [Field in keyof Row & string as SnakeCase<Field>]-?: ColumnType<SqlValue, SqlValue | undefined, SqlValue | undefined>;
};

type Written<Row> = { [Field in keyof Row & string as SnakeCase<Field>]?: SqlValue };

/** Translates between the rows of a table and records of the app. */
export interface Table<Row, Defaults = unknown> {
  /** Leaves out and reports a row that can't be read: it must not cost the others. */
  read(rows: readonly object[]): Row[];
  /**
   * Makes a `read` for a watched query: a row that is as it was the last time stays the same object. Given only the
   * rows that were added since, it returns them behind the others.
   */
  createReader(): (rows: readonly object[], onlyAdded: boolean) => Row[];
  /** What an insert writes. */
  insert(row: Omit<Row, keyof Defaults> & Partial<Row>): Written<Row>;
  /** What an update writes: the given fields and no other. Those that it names besides become empty. */
  update(changes: Partial<Row>, emptied?: readonly (keyof Row)[]): Written<Row>;
}

export type RowOf<T> = T extends Table<infer Row, unknown> ? Row : never;

type StoredRow = Readonly<Record<string, unknown>>;
type DefaultsOf<Row> = { readonly [Field in keyof Row]?: () => Row[Field] | undefined };

export function table<
  Fields extends Readonly<Record<string, Codec<unknown>>>,
  Defaults extends DefaultsOf<FieldsOf<Fields>>,
>(
  /** The column that names a row in the log. */
  id: string,
  fields: Fields,
  /** What an insert stores in fields that aren't given. Undefined leaves the value to the database. */
  defaults: Defaults,
): Table<FieldsOf<Fields>, Defaults> {
  type Row = FieldsOf<Fields>;
  const columns = Object.entries(fields).map(([field, codec]) => ({
    field,
    column: snakeCase(field),
    codec: codec as Codec<unknown> | RecoveringCodec<unknown>,
  }));

  function readRow(stored: StoredRow): Row {
    const row: Record<string, unknown> = {};
    for (const { field, column, codec } of columns) {
      try {
        row[field] = codec.read(stored[column]);
      } catch (error) {
        if (!("recover" in codec)) throw error;
        row[field] = codec.recover(stored[column], stored[id], error);
      }
    }
    return row as Row;
  }

  function readOrSkip(stored: StoredRow): Row[] {
    try {
      return [readRow(stored)];
    } catch (error) {
      logError("database", `unreadable row: ${id} ${stored[id]}`, error);
      return [];
    }
  }

  function write(row: Partial<Row>, missing: DefaultsOf<Row>): Written<Row> {
    const written: Record<string, unknown> = {};
    for (const { field, column, codec } of columns) {
      const value = row[field as keyof Row] ?? missing[field as keyof Row]?.();
      if (value !== undefined) written[column] = codec.write(value);
    }
    return written as Written<Row>;
  }

  return {
    read: (rows) => (rows as readonly StoredRow[]).flatMap(readOrSkip),
    createReader() {
      let former = new Map<unknown, { stored: StoredRow; read: Row[] }>();
      return (rows, onlyAdded) => {
        const latest: typeof former = onlyAdded ? former : new Map();
        for (const stored of rows as readonly StoredRow[]) {
          const known = former.get(stored[id]);
          const unchanged = known && columns.every(({ column }) => known.stored[column] === stored[column]);
          latest.delete(stored[id]); // a row that takes another one's place comes last
          latest.set(stored[id], unchanged ? known : { stored, read: readOrSkip(stored) });
        }
        former = latest;
        return [...latest.values()].flatMap(({ read }) => read);
      };
    },
    insert: (row) => write(row, defaults),
    update: (changes, emptied = []) => ({
      ...write(changes, {}),
      ...Object.fromEntries(emptied.map((field) => [snakeCase(String(field)), null])),
    }),
  };
}
