import { CompiledQuery } from "kysely";
import { openCoreDatabase } from "../../data/openCoreDatabase";
import { Account } from "../../foundation/account";
import { logFilePath } from "../../foundation/log/appendToLogFile";
import { logError, logInfo } from "../../foundation/log/logger";
import { files } from "../../platform/files";
import { keptKey } from "../../ui/pages/BackOrder";

/** Takes from the device what an account had on it. The account has been left. */
export async function eraseAccountData(uid: string): Promise<void> {
  for (const key of Object.keys(localStorage)) if (key.startsWith(`${uid}_`)) localStorage.removeItem(key);
  sessionStorage.removeItem(keptKey);
  // Caches, picked files and log hold something of all accounts. Nobody misses it.
  const erased = await Promise.allSettled([
    eraseDatabase(uid),
    files.remove("caches"),
    files.remove("incoming"),
    files.write(logFilePath, ""),
  ]);
  for (const each of erased) if (each.status === "rejected") logError("account", "data stays behind", each.reason);
}

/** Leaves an account's database as a new one is. Nobody else may have it open. */
export async function eraseDatabase(uid: string): Promise<void> {
  logInfo("database", `openConnection uid: ${uid}`);
  const database = openCoreDatabase(new Account(uid));
  try {
    await database.transaction(async (sql) => {
      const run = (statement: string) => sql.executeQuery<{ name: string }>(CompiledQuery.raw(statement));
      const tables = await run("select name from sqlite_schema where type = 'table' and name not like 'sqlite_%'");
      for (const { name } of tables.rows) await run(`drop table "${name}"`);
      await run("pragma user_version = 0");
    });
    await database.run((sql) => sql.executeQuery(CompiledQuery.raw("vacuum"))); // what was dropped still stands in the file
  } finally {
    await database.dispose();
  }
}
