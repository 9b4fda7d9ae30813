import type { PreparedStatement, Sqlite3Static, WasmPointer } from "@sqlite.org/sqlite-wasm";

export type SqlValue = string | number | null;

const integerType = 1;
const realType = 2;
const textType = 3;
/** Tells SQLite to copy a text before the call ends. */
const transient = -1;

/**
 * Moves values in and out of prepared statements. It calls the compiled functions directly: through the engine's own
 * wrappers, reading a message takes four times as long, and storing one twice.
 */
export class StatementValues {
  readonly #wasm: Sqlite3Static["wasm"];
  readonly #encoder = new TextEncoder();
  readonly #decoder = new TextDecoder();
  /** Memory of the engine for one text. */
  #buffer = { start: 0, size: 0 };

  constructor({ wasm }: Sqlite3Static) {
    this.#wasm = wasm;
  }

  bind({ pointer }: PreparedStatement, values: readonly SqlValue[]): void {
    const { exports } = this.#wasm;
    values.forEach((value, index) => {
      const place = index + 1;
      if (typeof value === "string") {
        exports.sqlite3_bind_text(pointer, place, ...this.#encode(value), transient);
      } else if (Number.isInteger(value)) {
        exports.sqlite3_bind_int64(pointer, place, BigInt(value!));
      } else if (typeof value === "number") {
        exports.sqlite3_bind_double(pointer, place, value);
      }
    });
  }

  readRow({ pointer, columnCount }: PreparedStatement): SqlValue[] {
    const row: SqlValue[] = [];
    for (let column = 0; column < columnCount; column++) row.push(this.#read(pointer!, column));
    return row;
  }

  #read(statement: WasmPointer, column: number): SqlValue {
    const { exports } = this.#wasm;
    switch (exports.sqlite3_column_type(statement, column)) {
      case integerType:
      case realType:
        return exports.sqlite3_column_double(statement, column);
      case textType: {
        const start = exports.sqlite3_column_text(statement, column);
        const length = exports.sqlite3_column_bytes(statement, column);
        return this.#decoder.decode(this.#wasm.heap8u().subarray(start, start + length));
      }
      default:
        return null;
    }
  }

  #encode(value: string): [start: number, length: number] {
    const size = value.length * 3 + 1;
    if (size > this.#buffer.size) {
      this.#wasm.dealloc(this.#buffer.start);
      this.#buffer = { start: Number(this.#wasm.alloc(size)), size };
    }
    const { start } = this.#buffer;
    const { written } = this.#encoder.encodeInto(value, this.#wasm.heap8u().subarray(start, start + size));
    return [start, written];
  }
}
