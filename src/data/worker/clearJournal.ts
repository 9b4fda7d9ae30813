import type { Database, Sqlite3Static } from "@sqlite.org/sqlite-wasm";
import { fileOf } from "./fileOf";

/**
 * How long a journal stays, in bytes. Each change is prepared there, a deletion, too, and a full device has no other room
 * for it.
 */
export const journalSize = 1024 * 1024;

/** Overwrites what the last transactions have left there. Returns undefined while the journal isn't open. */
export function clearJournal(sqlite3: Sqlite3Static, database: Database): { isDeviceFull: boolean } | undefined {
  const { pointer, methods } = fileOf(sqlite3, database, "journal");
  if (!methods) return undefined;
  const { wasm } = sqlite3;
  const longer = journalSize + 1; // the next transaction cuts it off
  const zeros = wasm.alloc(longer);
  wasm.heap8u().fill(0, Number(zeros), Number(zeros) + longer);
  const write = (size: number) => wasm.functionEntry(methods.$xWrite)!(pointer, zeros, size, 0n) === 0;
  const isDeviceFull = !write(longer);
  if (isDeviceFull) write(journalSize);
  wasm.dealloc(zeros);
  return { isDeviceFull };
}
