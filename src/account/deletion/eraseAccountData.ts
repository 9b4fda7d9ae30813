import { logFilePath } from "../../foundation/log/appendToLogFile";
import { logError } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { files } from "../../platform/files";
import { keptKey } from "../../ui/pages/BackOrder";
import { eraseIncoming } from "../shares";

/** Takes from the device what an account had on it. The account has been left. */
export async function eraseAccountData(uid: string): Promise<void> {
  for (const storage of [localStorage, sessionStorage]) {
    for (const key of Object.keys(storage)) if (key.startsWith(`${uid}_`)) storage.removeItem(key);
  }
  sessionStorage.removeItem(keptKey);
  // Caches, picked files and log hold something of all accounts. Nobody misses it.
  const erased = await Promise.allSettled([
    eraseDatabase(uid),
    files.remove("caches"),
    eraseIncoming(uid),
    files.remove(`tab_pictures/${encodeURIComponent(uid)}`),
    files.write(logFilePath, ""),
  ]);
  for (const each of erased) if (each.status === "rejected") logError("account", "data stays behind", each.reason);
}

/** Nobody may have it open any more. */
export function eraseDatabase(uid: string): Promise<void> {
  return services.databaseAccess.erase({ path: `/${encodeURIComponent(uid)}/core.db`, schema: "core" });
}
