import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import type { AccountSession } from "../foundation/neighbours";
import { applyUserToErrorReports } from "../foundation/reports/errorReports";
import { refusesSession } from "../foundation/requests/refusesSession";
import { services } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { hideLoading, showLoading } from "../ui/overlay/showLoading";
import { overlays } from "../ui/overlay/showOverlay";
import { pages } from "../ui/pages/pages";
import { forgetSession } from "./hostSessions";
import { reportClientInfo } from "./reportClientInfo";
import { SignInReason } from "./routes";
import { nobody, UserInfo, UserMeReply } from "./UserInfo";

const tag = "account";

/** What keeps something of the account, in memory or at the service, hears of its coming and going. */
export interface AccountAwareListener {
  onAccountSignIn?(): unknown;
  /** The session still works. The account is left when the answer has come. */
  onAccountSignOut?(): unknown;
  onAccountUserInfoUpdated?(): void;
}

/** Knows who is signed in. Components read it with `useNotifier(services.accountManager, …)`. */
export class AccountManager extends Notifier implements AccountSession {
  readonly #listeners = new Set<AccountAwareListener>();
  #leaving = false;

  activeUserUid = services.keyValueStore.readString("CurrentUid", false) ?? "";
  readonly sessionMarks = new ValueStream(services.keyValueStore.readString("session_id", false));
  userInfo = nobody;

  get sessionMark(): string | undefined {
    return this.sessionMarks.value;
  }

  get isSignedIn(): boolean {
    return this.activeUserUid !== "" && this.sessionMark !== undefined;
  }

  /** Whether the account is one without a name, which belongs to this installation. */
  get isVisitorMode(): boolean {
    return services.keyValueStore.readBool("VisitorMode", false) ?? false;
  }

  setVisitorMode(isVisitor: boolean): Promise<void> {
    return services.keyValueStore.writeBool("VisitorMode", isVisitor, false);
  }

  /** The device keeps the session of a known user only, so that a sign-in broken off leaves nothing behind. */
  saveSessionMark(mark: string): void {
    this.sessionMarks.set(mark);
    if (this.activeUserUid) void services.keyValueStore.writeString("session_id", mark, false);
  }

  addAccountAwareListener(listener: AccountAwareListener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** Tells all at once and waits for all. A failure of one is no matter of the others. */
  async notifyAccountAwareListeners(isSignOut: boolean): Promise<void> {
    const hook = isSignOut ? "onAccountSignOut" : "onAccountSignIn";
    logInfo(tag, `_notifyAccountAwareListeners start isSignInOut: ${isSignOut}`);
    const told = await Promise.allSettled([...this.#listeners].map(async (listener) => listener[hook]?.()));
    for (const result of told) if (result.status === "rejected") logError(tag, `${hook} error`, result.reason);
    logInfo(tag, "_notifyAccountAwareListeners end");
  }

  /** Shows what the device knows of the account, and brings that and the service up to date. */
  restoreAccount(): void {
    if (!this.isSignedIn) return;
    if (this.userInfo === nobody) {
      this.#restoreUserInfo();
      void this.updateUserInfo();
    }
    services.teamAccount.restoreWorkspace();
    void reportClientInfo();
    void services.installReports.reportAppInstallOnce();
  }

  /** Reads the user's record again. Answers whether that went well. */
  async updateUserInfo(): Promise<boolean> {
    const uid = this.activeUserUid;
    const { data, error } = await services.apiClient.executeRequest("GET", "/user/me", { convert: UserMeReply.read });
    if (this.activeUserUid !== uid) return false; // the answer is for a former user
    if (!data) {
      logError(tag, "update user info fail", error);
      return false;
    }
    await this.setUserInfo(data.user);
    return true;
  }

  async setUserInfo(user: UserInfo): Promise<void> {
    const { keyValueStore } = services;
    this.activeUserUid = user.uid;
    // Other tabs follow as soon as the uid changes, so it comes last.
    await keyValueStore.writeString("UserInfo", JSON.stringify(UserInfo.write(user)));
    await keyValueStore.writeString("session_id", this.sessionMark!, false);
    await keyValueStore.writeString("CurrentUid", user.uid, false);
    this.#showUserInfo(user);
  }

  /** The user's own sign-out. Answers false when the service can't be told: the account then stays. */
  async logout(): Promise<boolean> {
    logWarning(tag, `logout ${this.activeUserUid}`);
    showLoading();
    this.#leaving = true;
    try {
      await this.notifyAccountAwareListeners(true);
      const reply = await services.apiClient.executeRequest("GET", "/user/logout", {
        parameters: { fromSearch: false },
        convert: () => true,
      });
      const endedBefore = refusesSession(reply.code);
      if (!endedBefore && commonHandleRespError(reply)) {
        void this.notifyAccountAwareListeners(false);
        return false;
      }
      await this.accountCleanup();
      return true;
    } finally {
      this.#leaving = false;
      hideLoading();
    }
  }

  /** The service refused the session: the user has to sign in again and hears why. */
  async forceLogout(code: number): Promise<void> {
    if (!this.isSignedIn || this.#leaving) return;
    logWarning(tag, `forceLogout ${this.activeUserUid}`);
    await this.leaveAccount();
    for (const overlay of overlays.open) overlay.close();
    await pages.go("/signin", { source: code === 403 ? SignInReason.authError : SignInReason.authExceed });
  }

  /** Leaves the account on this device without a word to the service. */
  async leaveAccount(): Promise<void> {
    this.#leaving = true;
    try {
      await this.notifyAccountAwareListeners(true);
      await this.accountCleanup();
    } finally {
      this.#leaving = false;
    }
  }

  /** From here on nobody is signed in. The account's database and settings wait for its return. */
  async accountCleanup(): Promise<void> {
    const { keyValueStore, storageManager, teamAccount } = services;
    logWarning(tag, "start cleanup");
    const mark = this.sessionMark;
    this.activeUserUid = "";
    this.sessionMarks.set(undefined);
    void this.setVisitorMode(false);
    void keyValueStore.removeKey("session_id", false);
    void keyValueStore.removeKey("CurrentUid", false);
    if (mark) forgetSession(mark).catch((error) => logWarning(tag, "the host keeps the session's cookie", error));
    teamAccount.clear();
    this.#showUserInfo(nobody);
    await storageManager.closeUserDatabase();
    logWarning(tag, "cleanup done");
  }

  #restoreUserInfo(): void {
    try {
      const stored = services.keyValueStore.readString("UserInfo");
      if (stored) this.#showUserInfo(UserInfo.read(JSON.parse(stored)));
    } catch (error) {
      logError(tag, "restore userinfo parse error", error);
    }
  }

  #showUserInfo(user: UserInfo): void {
    this.userInfo = user;
    logInfo(tag, `_onUserInfoUpdated: ${user.uid}`);
    applyUserToErrorReports(user);
    for (const listener of [...this.#listeners]) listener.onAccountUserInfoUpdated?.();
    this.notifyListenersSafely();
  }
}
