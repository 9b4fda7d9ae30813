import { currentAccount } from "../../../foundation/account";
import { clientLocale } from "../../../foundation/device/clientLocale";
import { isDebugBuild } from "../../../foundation/isDebugBuild";
import { logError, logInfo, logWarning } from "../../../foundation/log/logger";
import { text as textCodec } from "../../../foundation/record";
import { usesProductionHosts } from "../../../foundation/requests/hosts";
import { serviceCall } from "../../../foundation/requests/serviceCall";
import { services } from "../../../foundation/services";
import { startRecord } from "../../../foundation/startRecord";
import { followSetting, readSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { text } from "../../../l10n/texts";
import { lifeCycle } from "../../../platform/lifeCycle";
import { permissionStatus, requestPermissions } from "../../../platform/permissions";
import { showConfirmDialog } from "../../../ui/overlay/showConfirmDialog";
import { pushAddress, registerDevice, subscribe } from "./pushPlatform";
import { forgetOpenedMessages } from "./takeOpenedMessage";

const tag = "FirebasePushNotificationManager";

const loginDevice = serviceCall("POST", "/device/event/login", {
  fields: {
    appLocale: textCodec,
    appVersion: textCodec,
    deviceId: textCodec,
    osType: textCodec,
    pushToken: textCodec,
    pushType: textCodec,
  },
});
const logoutDevice = serviceCall("POST", "/device/event/logout", { fields: { deviceId: textCodec }, timeout: 5000 });

/** Lets notifications come to this device: general ones by topics, and the account's own while it is signed in. */
export class PushNotificationService {
  /** The account and the topics for which the push platform knows this device. */
  #told = "";
  /** The account and the token under which the service knows this device. */
  #loggedIn = "";
  /** The account is being left: nothing may register it again. */
  #isLeaving = false;

  constructor() {
    logInfo(tag, "account related init");
    services.accountManager.addAccountAwareListener({
      onAccountSignIn: () => {
        logInfo(tag, "account sign in");
        this.#isLeaving = false;
        void this.register();
      },
    });
    followSetting("locale", () => void this.register());
    // While the app was hidden, the user may have allowed notifications, or the network may have come back.
    lifeCycle.state.subscribe((state) => state === "resumed" && void this.register());
  }

  /** Offers notifications, once. Doesn't wait for the browser's own question, which follows when the user agrees. */
  async askNotificationPermission(): Promise<void> {
    if (!pushAddress() || !readSetting("showNotificationPermissionFlag")) return;
    const isPossible = await navigator.serviceWorker.getRegistration();
    if (!isPossible || (await permissionStatus("notification")) !== "denied") return;
    services.eventTracker.reportEvent("notification_permission_show");
    await showConfirmDialog({
      title: text("notificationsQuestion"),
      content: text("notificationsExplanation"),
      cancelText: text("notNow"),
      confirmText: text("turnOn"),
      confirmColor: "var(--colorBrandFill)",
      onConfirm: () => void this.#request(),
    });
    void writeSetting("showNotificationPermissionFlag", false);
  }

  /** Registers this device with the push platform and the service, unless they know it already. Never fails. */
  async register(): Promise<void> {
    const address = pushAddress();
    if (!address || this.#isLeaving || !services.accountManager.isSignedIn) return;
    if ((await permissionStatus("notification")) !== "granted") {
      this.#told = ""; // the browser has ended its subscription
      return;
    }
    const topics = wantedTopics();
    const told = `${currentAccount.value.uid} ${topics}`;
    if (this.#told === told) return;
    this.#told = told;
    logInfo(tag, `subscribe to topic: ${topics}`);
    try {
      const subscription = await subscribe(address);
      const token = await registerDevice(address, subscription, topics);
      if (this.#told !== told) return; // somebody signed out meanwhile, or chose another language
      await this.#signIn(token);
    } catch (error) {
      logWarning(tag, "this device isn't registered for notifications", error);
      if (this.#told === told) this.#told = ""; // so the next call tries again
    }
  }

  async #request(): Promise<void> {
    const answer = (await requestPermissions(["notification"])).get("notification");
    logInfo(tag, `notification permission status: ${answer}`);
    if (answer !== "granted") return;
    services.eventTracker.reportEvent("notification_permission_grant");
    await this.register();
  }

  /** Lets the service send the account's own notifications to this device. */
  async #signIn(token: string): Promise<void> {
    const loggedIn = `${currentAccount.value.uid} ${token}`;
    if (this.#loggedIn === loggedIn) return logInfo(tag, "refresh fcm token: skip");
    this.#loggedIn = loggedIn;
    void writeSetting("fcmToken", token);
    const reply = await loginDevice({
      appLocale: clientLocale(),
      appVersion: startRecord().version,
      deviceId: services.keyValueStore.localDeviceId,
      osType: "android",
      pushToken: token,
      pushType: "fcm",
    });
    if (reply.error === undefined) return logInfo(tag, `login fcm token success: ${reply.code} ${reply.msg}`);
    logError(tag, `login fcm token error: ${reply.code} ${reply.msg}`, reply.error);
    if (this.#loggedIn === loggedIn) this.#loggedIn = "";
    throw reply.error;
  }

  /** Ends the account's notifications, and removes those that the phone still shows. */
  async signOut(): Promise<void> {
    logInfo(tag, "account sign out");
    this.#isLeaving = true;
    this.#told = "";
    this.#loggedIn = "";
    const registration = await navigator.serviceWorker?.getRegistration();
    for (const notification of (await registration?.getNotifications?.()) ?? []) notification.close();
    void forgetOpenedMessages();
    if (readSetting("fcmToken") === undefined) return;
    void writeSetting("fcmToken", undefined);
    const subscription = await registration?.pushManager.getSubscription();
    const { error } = await logoutDevice({ deviceId: services.keyValueStore.localDeviceId });
    const address = pushAddress();
    // A service that wasn't told goes on sending, so the browser ends the subscription.
    if (error !== undefined) await subscription?.unsubscribe();
    else if (subscription && address) registerDevice(address, subscription, generalTopics()).catch(() => {});
  }
}

/** These topics stay when the user signs out. */
function generalTopics(): readonly string[] {
  return inEnvironment([`lang_${clientLocale()}`]);
}

function wantedTopics(): readonly string[] {
  const test = isTestDevice() ? ["test"] : [];
  return [...generalTopics(), ...inEnvironment([...test, "active_user", "android_active_user"])];
}

const isTestDevice = () => isDebugBuild() && !usesProductionHosts();

function inEnvironment(topics: readonly string[]): readonly string[] {
  return isTestDevice() ? topics.map((topic) => `test_${topic}`) : topics;
}
