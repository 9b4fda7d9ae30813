import { coreSchema } from "../../../src/data/worker/coreSchema";
import { loadSqlite } from "../../../src/data/worker/loadSqlite";
import { SqliteFile } from "../../../src/data/worker/SqliteFile";
import { makeMessages } from "./messages";

/** The engine without anything around it, on a file with the same tables and settings. */
const opening = (async () => {
  const sqlite3 = await loadSqlite();
  const pool = await sqlite3.installOpfsSAHPoolVfs({ name: "engine" });
  const file = new pool.OpfsSAHPoolDb("/core.db");
  new SqliteFile(sqlite3, file, coreSchema);
  return file;
})();

const insert = `INSERT INTO message_entities
  (remote_id, msg_uid, sender, receiver, talker, status, time_stamp_ms, type, content) VALUES (0, ?, ?, ?, ?, 0, ?, ?, ?)`;

/** Writes so many messages and returns how long it took. */
addEventListener("message", async ({ data: count }: MessageEvent<number>) => {
  const file = await opening;
  const messages = makeMessages("c1", count);
  const began = performance.now();
  file.exec("BEGIN");
  const statement = file.prepare(insert);
  for (const { msgUid, sender, receiver, talker, timeStampMs, type, content } of messages) {
    statement.bind([msgUid, sender, receiver, talker, timeStampMs, type, JSON.stringify(content)]).stepReset();
  }
  statement.finalize();
  file.exec("COMMIT");
  postMessage(performance.now() - began);
});
