import type { OpfsSAHPoolDatabase, SAHPoolUtil, Sqlite3Static, WasmPointer } from "@sqlite.org/sqlite-wasm";
import { fileOf } from "./fileOf";

/** How the pool's names for the file begin on which it tries the browser out. */
const trialFile = ".opfs-sahpool-sync-check-";

/** Where the browser keeps the databases: a folder of files that one tab at a time can open. */
export async function openFilePool(sqlite3: Sqlite3Static): Promise<SAHPoolUtil> {
  const folders = FileSystemDirectoryHandle.prototype;
  const { getFileHandle, removeEntry } = folders;
  // A full device has no room for a new one each time, so the same one stays.
  const isTrial = (name: string) => name.startsWith(trialFile);
  folders.getFileHandle = function (name, options) {
    return getFileHandle.call(this, isTrial(name) ? trialFile : name, options);
  };
  // When the pool can't open one of its files, it removes its folder with everything that the user has stored.
  folders.removeEntry = function (name, options) {
    if (isTrial(name)) return Promise.resolve();
    return options?.recursive ? Promise.reject(new Error("The databases stay.")) : removeEntry.call(this, name);
  };
  try {
    const options = { initialCapacity: 6, forceReinitIfPreviouslyFailed: true, verbosity: 0 };
    return await retry(() => sqlite3.installOpfsSAHPoolVfs(options));
  } finally {
    Object.assign(folders, { getFileHandle, removeEntry });
  }
}

let answersNo: WasmPointer | undefined;

/**
 * Opens a database. The pool says of each file that somebody else is writing in it, and what a page had half written
 * when it ended would stay: SQLite takes that back only where nobody writes. Here that is always so.
 */
export function openPooled(sqlite3: Sqlite3Static, pool: SAHPoolUtil, name: string): OpfsSAHPoolDatabase {
  const { wasm } = sqlite3;
  const database = new pool.OpfsSAHPoolDb(name);
  answersNo ??= wasm.installFunction("i(pp)", (_: WasmPointer, answer: WasmPointer) => {
    wasm.poke32(answer, 0);
    return 0;
  });
  fileOf(sqlite3, database, "database").methods!.$xCheckReservedLock = answersNo;
  return database;
}

/** The device is full, or the browser gives the app no more room. */
export function isLackOfSpace(error: unknown): boolean {
  return error instanceof DOMException && error.name === "QuotaExceededError";
}

/** A tab that was taken from without being able to answer still holds the files for a moment. */
async function retry<T>(open: () => Promise<T>): Promise<T> {
  for (let pause = 20; ; pause *= 2) {
    try {
      return await open();
    } catch (error) {
      if (pause > 5000 || isLackOfSpace(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  }
}
