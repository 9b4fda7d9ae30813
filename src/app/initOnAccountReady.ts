import { getDeviceInfo } from "../foundation/device/DeviceInfo";
import { logError, logInfo } from "../foundation/log/logger";
import { registerService, services } from "../foundation/services";

declare module "../foundation/services" {
  interface Services {
    /** Makes the signed-in account's data ready: at the start, after each sign-in and each change of workspace. */
    initOnAccountReady: () => Promise<void>;
  }
}

registerService("initOnAccountReady", () => initOnAccountReady);

const tag = "init";

/** Resolves when the account's database is open. Never fails. */
async function initOnAccountReady(): Promise<void> {
  logInfo(tag, "start initOnAccountReady");
  const started = Date.now();
  try {
    void services.installReports.sendAttributionIds();
    services.accountManager.restoreAccount();
    await services.storageManager.prepareUserDatabase();
    void getDeviceInfo();
    logInfo(tag, `finish initOnAccountReady cost ${Date.now() - started}ms`);
  } catch (error) {
    logError(tag, "initOnAccountReady error", error);
  }
}
