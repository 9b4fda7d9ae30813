import { currentAccount } from "../account";
import { logInfo } from "../log/logger";
import { text } from "../record";
import type { ApiResult } from "../requests/ApiResult";
import { serviceCall } from "../requests/serviceCall";
import { services } from "../services";
import { startRecord } from "../startRecord";
import { readSetting, writeSetting } from "../storage/readSetting";
import { sha256 } from "../values/sha256";

const setAdjustId = serviceCall("POST", "/user/set_adjust_id", { fields: { adId: text }, inBackground: true });
const reportAppInstall = serviceCall("POST", "/user/app_install", { inBackground: true });

/** Tells the service once of an installation, and the app's operator of a new user's first steps. */
export class InstallReports {
  readonly #running = new Set<string>();

  /** The service links the account with this device. A browser has no advertising ids, so the app's own one serves. */
  sendAttributionIds(): Promise<void> {
    return this.#reportOnce("adjustIdReported", () => setAdjustId({ adId: services.keyValueStore.localDeviceId }));
  }

  reportAppInstallOnce(): Promise<void> {
    return this.#reportOnce("appInstallReported", reportAppInstall);
  }

  /** To be called whenever the user sends a chat message. */
  reportFirstChatOnce(): void {
    if (readSetting("adjustReportedFirstChat")) return;
    void sendMilestone("first_chat");
    logInfo("adjust", "report first chat");
    void writeSetting("adjustReportedFirstChat", true);
  }

  /** To be called whenever the app comes to the foreground. Only the day after the first start counts. */
  reportNextDayActive(): void {
    const first = new Date(readSetting("firstLaunchTime"));
    const midnightAfter = (days: number) => new Date(first.getFullYear(), first.getMonth(), first.getDate() + days);
    const now = new Date();
    if (now < midnightAfter(1) || now > midnightAfter(2)) return;
    if (readSetting("adjustReportedNextDayActive")) return;
    void sendMilestone("next_day_active");
    logInfo("adjust", "report next day active");
    void writeSetting("adjustReportedNextDayActive", true);
  }

  /** To be called after a sign-in, with what the service says of the account, both in ms since the epoch. */
  reportNewUserSignIn(createdAt: number, currentTime: number): void {
    if (currentTime - createdAt >= 5 * 60_000) return;
    logInfo("sign", "new user sign in");
    void sendMilestone("new_user_sign_in");
  }

  /** Each account reports once and keeps the mark of it as a setting. What failed is sent again by the next call. */
  async #reportOnce(
    mark: "adjustIdReported" | "appInstallReported",
    send: () => Promise<ApiResult<unknown>>,
  ): Promise<void> {
    const { uid } = currentAccount.value;
    const id = `${uid} ${mark}`;
    if (!uid || this.#running.has(id) || readSetting(mark)) return;
    this.#running.add(id);
    const { error } = await send();
    this.#running.delete(id);
    if (!error) await writeSetting(mark, true);
  }
}

async function sendMilestone(event: string): Promise<void> {
  const { attributionAddress } = startRecord();
  if (!attributionAddress) return;
  const device_id = await sha256(services.keyValueStore.localDeviceId); // the id itself opens a visitor's account
  navigator.sendBeacon(attributionAddress, JSON.stringify({ event, device_id }));
}
