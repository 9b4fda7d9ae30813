import { logInfo } from "../log/logger";
import { services } from "../services";
import { startRecord } from "../startRecord";

/** Tells the service once of an installation, and whoever runs the app of a new user's first steps. */
export class InstallReports {
  readonly #running = new Set<string>();

  /** The service links the account with this device. A browser has no advertising ids, so the app's own one serves. */
  sendAttributionIds(): Promise<void> {
    const { keyValueStore } = services;
    return this.#reportOnce("/user/set_adjust_id", {
      parameters: { ad_id: keyValueStore.localDeviceId },
      isDone: () => keyValueStore.readBool("KeySetAdjustIdNew") === true,
      setDone: () => keyValueStore.writeBool("KeySetAdjustIdNew", true),
    });
  }

  reportAppInstallOnce(): Promise<void> {
    const { configManager } = services;
    return this.#reportOnce("/user/app_install", {
      isDone: () => configManager.readConfigValue("appInstallReported", false),
      setDone: () => configManager.writeConfigValue("appInstallReported", true),
    });
  }

  /** To be called whenever the user sends a chat message. */
  reportFirstChatOnce(): void {
    const { configManager } = services;
    if (configManager.readConfigValue("adjustReportedFirstChat", false)) return;
    sendMilestone("first_chat");
    logInfo("adjust", "report first chat");
    void configManager.writeConfigValue("adjustReportedFirstChat", true);
  }

  /** To be called whenever the app comes to the foreground. Only the day after the first start counts. */
  reportNextDayActive(): void {
    const { configManager } = services;
    const first = new Date(configManager.readConfigValue("firstLaunchTime", 0));
    const midnightAfter = (days: number) => new Date(first.getFullYear(), first.getMonth(), first.getDate() + days);
    const now = new Date();
    if (now < midnightAfter(1) || now > midnightAfter(2)) return;
    if (configManager.readConfigValue("adjustReportedNextDayActive", false)) return;
    sendMilestone("next_day_active");
    logInfo("adjust", "report next day active");
    void configManager.writeConfigValue("adjustReportedNextDayActive", true);
  }

  /** To be called after a sign-in, with what the service says of the account, both in ms since the epoch. */
  reportNewUserSignIn(createdAt: number, currentTime: number): void {
    if (currentTime - createdAt >= 5 * 60_000) return;
    logInfo("sign", "new user sign in");
    sendMilestone("new_user_sign_in");
  }

  /** Each account reports once. What failed is sent again by the next call. */
  async #reportOnce(
    path: string,
    report: { parameters?: object; isDone(): boolean; setDone(): Promise<void> },
  ): Promise<void> {
    const { accountSession, apiClient } = services;
    const uid = accountSession.activeUserUid;
    const id = `${uid} ${path}`;
    if (!uid || this.#running.has(id) || report.isDone()) return;
    this.#running.add(id);
    const { code } = await apiClient.executeRequest("POST", path, {
      parameters: report.parameters,
      convert: () => undefined,
    });
    this.#running.delete(id);
    // The mark belongs to the account that reported, and another one may be signed in by now.
    if (code === 0 && accountSession.activeUserUid === uid) await report.setDone();
  }
}

function sendMilestone(event: string): void {
  const { attributionAddress } = startRecord();
  if (!attributionAddress) return;
  navigator.sendBeacon(attributionAddress, JSON.stringify({ event, device_id: services.keyValueStore.localDeviceId }));
}
