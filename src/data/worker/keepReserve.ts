import type { Database } from "@sqlite.org/sqlite-wasm";

const reserves = 8;
/** In the file's pages of 32 KB. */
const pagesOfReserve = 2;
const reserve = `(zeroblob(${pagesOfReserve * 32768}))`;

/**
 * Called after a deletion. What has gone can leave only gaps among other rows, in which the next question finds no place,
 * and on a full device the file can't grow. Then it gets the pages of a reserve, which is filled while there is room.
 */
export function keepReserve(file: Database, isDeviceFull: boolean): void {
  const numberOf = (query: string) => Number(file.selectValue(query));
  try {
    file.exec("CREATE TABLE IF NOT EXISTS reserve (room BLOB)");
    if (isDeviceFull) {
      if (numberOf("PRAGMA freelist_count") >= pagesOfReserve) return;
      file.exec("DELETE FROM reserve WHERE rowid = (SELECT max(rowid) FROM reserve)");
    } else {
      const missing = reserves - numberOf("SELECT count(*) FROM reserve");
      if (missing > 0) file.exec(`INSERT INTO reserve VALUES ${Array(missing).fill(reserve)}`);
    }
  } catch {
    // There was never room for it, or there is none any more.
  }
}
