/*
 * Answers the page's requests for SQLite files, which are opened at their first statement and stay
 * open in a map by path. When a file proves damaged, its path is marked, and the next opening
 * starts a numbered successor that is filled with what can be salvaged. Failures travel back as
 * replies with an obstacle or a flag, not as exceptions.
 */
import type { Database } from "@sqlite.org/sqlite-wasm";
import { appSchema } from "./appSchema";
import { coreSchema } from "./coreSchema";
import type { DatabaseFile, DatabaseReply, DatabaseRequest, Opening } from "./DatabaseRequest";
import { loadSqlite } from "./loadSqlite";
import { NewerVersionError } from "./migrate";
import { isLackOfSpace, openFilePool, openPooled } from "./openFilePool";
import { SqliteFile } from "./SqliteFile";
import { salvage } from "./salvage";

const schemas = { app: appSchema, core: coreSchema };

const engine = (async () => {
  const sqlite3 = await loadSqlite();
  return { sqlite3, pool: await openFilePool(sqlite3) };
})();

// The promise itself stays rejected, so a request that awaits it still gets the error in its
// reply.
engine.catch((error) => {
  if (!isLackOfSpace(error)) reportError(error); // the page hears it and starts another worker for its next query
});

const files = new Map<string, SqliteFile>();
/**
 * Paths whose newest file is damaged. An opening takes the mark away and moves on by one number.
 */
const damaged = new Set<string>();

async function openFile({ path, schema, cleansUp }: DatabaseFile): Promise<Opening> {
  const { sqlite3, pool } = await engine;
  const names = pool.getFileNames();
  // A damaged file stays as it is. Its successor has the same name with a number.
  const successors = names.filter((name) => name.startsWith(`${path}.`));
  // For "a.1", "a.1-journal" and "a.2" this is 2, as parseInt stops at the hyphen. Without
  // successors it is 0, which stands for the plain path.
  const newest = Math.max(0, ...successors.map((name) => Number.parseInt(name.slice(path.length + 1), 10)));
  const isDamaged = damaged.delete(path);
  const number = isDamaged ? newest + 1 : newest;
  const nameOf = (number: number) => (number ? `${path}.${number}` : path);
  // Where the journal is, the file is, too: a full device has no room for others, but shows what is stored.
  if (!names.includes(`${nameOf(number)}-journal`)) await pool.reserveMinimumCapacity(names.length + 4);
  // A successor that is still new was left before it had everything.
  const fill = (file: Database) => {
    const former = openPooled(sqlite3, pool, nameOf(number - 1));
    try {
      salvage(former, file);
    } finally {
      former.close();
    }
  };
  try {
    const handle = openPooled(sqlite3, pool, nameOf(number));
    const file = new SqliteFile(sqlite3, handle, schemas[schema], { cleansUp, fill: number ? fill : undefined });
    files.set(path, file);
    const { formerVersion: from, removedMessages } = file;
    return { from, to: schemas[schema].version, replaced: number > 0 && from === 0, removedMessages };
  } catch (error) {
    // Damage found while opening leads to one more try, with a successor. If that one fails as
    // well, the error goes out instead of an endless chain of files.
    if (!isDamage(error) || isDamaged) throw error;
    damaged.add(path);
    return openFile({ path, schema, cleansUp });
  }
}

function close(path: string): void {
  files.get(path)?.close();
  files.delete(path);
}

async function erase(path: string): Promise<void> {
  const { pool } = await engine;
  // The prefix also covers the journal and the numbered successors.
  for (const name of pool.getFileNames()) if (name.startsWith(path)) pool.unlink(name);
}

/**
 * Extended codes carry the primary one in their low byte: 778, a failed write, becomes 10. Errors
 * without a code give 0.
 */
function resultCodeOf(error: unknown): number {
  const { resultCode = 0 } = error as { resultCode?: number };
  return resultCode & 255;
}

/** SQLITE_CORRUPT and SQLITE_NOTADB. */
const isDamage = (error: unknown) => [11, 26].includes(resultCodeOf(error));

/** SQLITE_IOERR: the browser refuses to write for hardly any other reason. */
const lacksRoom = (error: unknown) => resultCodeOf(error) === 10;

function obstacleIn(error: unknown): DatabaseReply["obstacle"] {
  if (error instanceof NewerVersionError) return "newerVersion";
  return isLackOfSpace(error) ? "noSpace" : undefined;
}

async function answer({ id, file, statement, erases }: DatabaseRequest): Promise<DatabaseReply> {
  // Kept outside the try, so that a reply tells of the opening even when the statement after it
  // fails.
  let opened: Opening | undefined;
  try {
    if (!file) {
      // pauseVfs gives up the pool's files to other tabs, but throws while a database is open.
      for (const path of files.keys()) close(path);
      (await engine).pool.pauseVfs();
      return { id };
    }
    if (!statement) {
      close(file.path);
      if (erases) await erase(file.path);
      return { id };
    }
    if (!files.has(file.path)) opened = await openFile(file);
    return { id, opened, result: files.get(file.path)!.execute(statement) };
  } catch (error) {
    // The statement isn't repeated here: its error goes back, and the next one for this path opens
    // the successor.
    if (file && isDamage(error)) {
      damaged.add(file.path);
      close(file.path);
    }
    return { id, opened, error: (error as Error).message, obstacle: obstacleIn(error), lacksRoom: lacksRoom(error) };
  }
}

addEventListener("message", async ({ data }: MessageEvent<DatabaseRequest>) => postMessage(await answer(data)));
