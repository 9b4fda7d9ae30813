import { logFilePath } from "../../foundation/log/appendToLogFile";
import { logError } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { writeSetting } from "../../foundation/storage/readSetting";
import { files } from "../../platform/files";
import { keptKey } from "../../ui/pages/BackOrder";
import { eraseIncoming } from "../shares";

/** The areas' folders, in which each account has one of its own. Listed here, since the areas may not be loaded. */
const folders = ["attachments", "dictations", "tab_pictures"];

/** Removes an account's data from the device. Call it only when nobody is signed in to it any more. */
export async function eraseAccountData(uid: string): Promise<void> {
  for (const storage of [localStorage, sessionStorage]) {
    for (const key of Object.keys(storage)) if (key.startsWith(`${uid}_`)) storage.removeItem(key);
  }
  sessionStorage.removeItem(keptKey);
  // Caches, picked files and the log aren't kept apart by account, so all of them go. Nobody misses them.
  const erased = await Promise.allSettled([
    eraseDatabase(uid),
    forgetAttachments(uid),
    files.remove("caches"),
    eraseIncoming(uid),
    ...folders.map((folder) => files.remove(`${folder}/${encodeURIComponent(uid)}`)),
    files.remove(logFilePath),
    writeSetting("logOwner", undefined),
  ]);
  for (const each of erased) if (each.status === "rejected") logError("account", "data stays behind", each.reason);
}

/** Erases an account's database. Nobody may have it open any more. */
export function eraseDatabase(uid: string): Promise<void> {
  return services.databaseAccess.erase({ path: `/${encodeURIComponent(uid)}/core.db`, schema: "core" });
}

/** Removes the rows of the photos that the user gave for making pictures and videos. All accounts share their table. */
async function forgetAttachments(uid: string): Promise<void> {
  const folder = `attachments/${encodeURIComponent(uid)}/`;
  await services.appDatabase.run((sql) =>
    sql
      .deleteFrom("file_attachment_entities")
      .where("filepath", ">", folder)
      .where("filepath", "<", `${folder}~`)
      .execute(),
  );
}
