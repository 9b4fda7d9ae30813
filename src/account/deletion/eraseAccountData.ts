import { logFilePath } from "../../foundation/log/appendToLogFile";
import { logError } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { writeSetting } from "../../foundation/storage/readSetting";
import { files } from "../../platform/files";
import { keptKey } from "../../ui/pages/BackOrder";
import { eraseIncoming } from "../shares";

/** Where areas keep files of an account, each in a folder of its uid. They may not have been loaded in this run. */
const folders = ["attachments", "dictations", "tab_pictures"];

/** Takes from the device what an account had on it. The account has been left. */
export async function eraseAccountData(uid: string): Promise<void> {
  for (const storage of [localStorage, sessionStorage]) {
    for (const key of Object.keys(storage)) if (key.startsWith(`${uid}_`)) storage.removeItem(key);
  }
  sessionStorage.removeItem(keptKey);
  // Caches, picked files and log hold something of all accounts. Nobody misses it.
  const erased = await Promise.allSettled([
    eraseDatabase(uid),
    forgetAttachments(uid),
    files.remove("caches"),
    eraseIncoming(uid),
    ...folders.map((folder) => files.remove(`${folder}/${encodeURIComponent(uid)}`)),
    files.write(logFilePath, ""),
    writeSetting("logOwner", undefined),
  ]);
  for (const each of erased) if (each.status === "rejected") logError("account", "data stays behind", each.reason);
}

/** Nobody may have it open any more. */
export function eraseDatabase(uid: string): Promise<void> {
  return services.databaseAccess.erase({ path: `/${encodeURIComponent(uid)}/core.db`, schema: "core" });
}

/** The photos that went along with wishes for pictures and videos have their rows in the database for all accounts. */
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
