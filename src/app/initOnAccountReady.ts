import { currentAccount } from "../foundation/account";
import { getDeviceInfo } from "../foundation/device/DeviceInfo";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { loadArea, registerAccountService, services } from "../foundation/services";

declare module "../foundation/services" {
  interface Services {
    /** Makes the signed-in account's data ready, once: at the start, after a sign-in or a change of workspace. */
    initOnAccountReady: () => Promise<void>;
  }
}

registerAccountService("initOnAccountReady", () => {
  let running: Promise<void> | undefined;
  return () => (running ??= initOnAccountReady());
});

const tag = "init";

/** Resolves when the account's database is open. Never fails. */
async function initOnAccountReady(): Promise<void> {
  logInfo(tag, "start initOnAccountReady");
  const { accountManager, coreDatabase, installReports } = services;
  const account = currentAccount.value;
  const started = Date.now();
  // The engine needs a connection to load. A service that answers nothing would hold them all.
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

/** Asks the service what it offers and how it wants the app to be. Until it answers, the last known holds. */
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
