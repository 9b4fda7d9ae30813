import { currentAccount } from "../foundation/account";
import { getDeviceInfo } from "../foundation/device/DeviceInfo";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { loadArea, registerAccountService, services } from "../foundation/services";

declare module "../foundation/services" {
  interface Services {
    /** Prepares the signed-in account's data. Further calls for the same account return the first one's promise. */
    initOnAccountReady: () => Promise<void>;
  }
}

registerAccountService("initOnAccountReady", () => {
  let running: Promise<void> | undefined;
  return () => (running ??= initOnAccountReady());
});

const tag = "init";

/** Resolves when the account's database is open, or can't be opened. Never fails. */
async function initOnAccountReady(): Promise<void> {
  logInfo(tag, "start initOnAccountReady");
  const { accountManager, coreDatabase, installReports } = services;
  const account = currentAccount.value;
  const started = Date.now();
  // First, since the database engine still has to load: requests to a silent service could take all connections.
  await coreDatabase.open().then(
    () => logInfo("database", "initDB completed"),
    (error) => account.hasEnded || logError(tag, "initOnAccountReady error", error),
  );
  if (account.hasEnded) return;
  accountManager.restoreAccount();
  void installReports.sendAttributionIds();
  void refreshConfigs();
  void getDeviceInfo();
  logInfo(tag, `finish initOnAccountReady cost ${Date.now() - started}ms`);
}

/** Fetches the flags, the models and the home page's content. Until they are there, the stored ones count. */
async function refreshConfigs(): Promise<void> {
  const account = currentAccount.value;
  void services.remoteConfigManager.checkRemoteConfigUpdate();
  try {
    await loadArea("config");
    if (account.hasEnded) return;
    void services.appConfigManager.refreshModelConfigs();
    void services.appContentConfigManager.refreshHomeContentConfigs();
  } catch (error) {
    logWarning(tag, "The configuration stays as it was.", error);
  }
}
