import { type Account, currentAccount, enterAccount } from "../foundation/account";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import type { AccountSession } from "../foundation/neighbours";
import { isInactiveMode } from "../foundation/remoteConfig/isInactiveMode";
import { applyUserToErrorReports } from "../foundation/reports/errorReports";
import { refusesSession } from "../foundation/requests/refusesSession";
import { services } from "../foundation/services";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { until } from "../foundation/until";
import { ValueStream } from "../platform/ValueStream";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { coverWhile, hideLoading, showLoading } from "../ui/overlay/showLoading";
import { overlays } from "../ui/overlay/showOverlay";
import { pages } from "../ui/pages/pages";
import { forgetSession, forgetWebPages } from "./hostSessions";
import { reportClientInfo } from "./reportClientInfo";
import { SignInReason } from "./routes";
import { keepSharesFor } from "./shares";
import { getMe, logOut } from "./signInRequests";
import { nobody, UserInfo } from "./UserInfo";

const tag = "account";
/** Under this key the device stores the uid of the signed-in user. */
export const currentUidKey = "CurrentUid";

/** For code that holds something of the account, here or at the service, and has to act at its sign-in and sign-out. */
export interface AccountAwareListener {
  onAccountSignIn?(): unknown;
  /** The session is still there, and ends only when the returned promise has settled. */
  onAccountSignOut?(): unknown;
}

/** Knows who is signed in. Components read it with `useNotifier(services.accountManager, …)`. */
export class AccountManager extends Notifier implements AccountSession {
  readonly #listeners = new Set<AccountAwareListener>();
  /** The account whose sign-in the listeners have heard of. */
  #announced?: Account;
  /** The account whose user record the service has sent since the app's start. */
  #upToDate?: Account;
  /** The account whose session was checked since the app's start. */
  #tried?: Account;
  #leaving = false;
  /** How often the user's record was changed on this device. */
  #changes = 0;

  readonly sessionMarks = new ValueStream(services.keyValueStore.readString("session_id", false));
  userInfo = nobody;

  constructor() {
    super();
    void enterAccount(services.keyValueStore.readString(currentUidKey, false) ?? "");
    this.userInfo = storedUserInfo();
    applyUserToErrorReports(this.userInfo);
    if (typeof window !== "undefined")
      addEventListener("storage", ({ key }) => key === "session_id" && this.#followTabs());
  }

  get activeUserUid(): string {
    return currentAccount.value.uid;
  }

  get sessionMark(): string | undefined {
    return this.sessionMarks.value;
  }

  get isSignedIn(): boolean {
    return this.activeUserUid !== "" && this.sessionMark !== undefined;
  }

  /** Whether the user is shown as a visitor: without a name, in an account that belongs to this installation. */
  get isVisitorMode(): boolean {
    return services.keyValueStore.readBool("VisitorMode", false) === true && isInactiveMode();
  }

  setVisitorMode(isVisitor: boolean): Promise<void> {
    return services.keyValueStore.writeBool("VisitorMode", isVisitor, false);
  }

  /** The device stores the mark only for a known user, so that an unfinished sign-in leaves nothing behind. */
  saveSessionMark(mark: string): void {
    this.sessionMarks.set(mark);
    if (this.activeUserUid) void services.keyValueStore.writeString("session_id", mark, false);
  }

  /** A listener that is added after the sign-in hears of it at once. Each hears of each sign-in once. */
  addAccountAwareListener(listener: AccountAwareListener): () => void {
    this.#listeners.add(listener);
    if (this.#announced === currentAccount.value) void this.#tell([listener], "onAccountSignIn");
    return () => this.#listeners.delete(listener);
  }

  /** Tells all listeners at the same time and waits for all. If one fails, the others go on. */
  async notifyAccountAwareListeners(isSignOut: boolean): Promise<void> {
    logInfo(tag, `_notifyAccountAwareListeners start isSignInOut: ${isSignOut}`);
    this.#announced = isSignOut ? undefined : currentAccount.value;
    await this.#tell([...this.#listeners], isSignOut ? "onAccountSignOut" : "onAccountSignIn");
    logInfo(tag, "_notifyAccountAwareListeners end");
  }

  async #tell(listeners: readonly AccountAwareListener[], hook: "onAccountSignIn" | "onAccountSignOut"): Promise<void> {
    const told = await Promise.allSettled(listeners.map(async (listener) => listener[hook]?.()));
    for (const result of told) if (result.status === "rejected") logError(tag, `${hook} error`, result.reason);
  }

  /** Fetches the user's record and workspaces, and tells the service about this client. */
  restoreAccount(): void {
    if (!this.isSignedIn) return;
    void this.#trySession(currentAccount.value);
    void services.teamAccount.refreshWorkspaces();
    void reportClientInfo();
    void services.installReports.reportAppInstallOnce();
  }

  /** Resolves when the service has told whether the session still works, or can't be asked. */
  get restored(): Promise<void> {
    const account = currentAccount.value;
    return until(this, () => this.#tried === account, account.lifetime);
  }

  async #trySession(account: Account): Promise<void> {
    if (this.#upToDate !== account) await this.updateUserInfo();
    if (this.#leaving || account.hasEnded) return; // a refused call has ended the account, or is about to
    this.#tried = account;
    this.notifyListenersSafely();
  }

  /** Fetches the user's record. Returns false when that fails. */
  async updateUserInfo(): Promise<boolean> {
    const changes = this.#changes;
    const { data, error } = await getMe();
    if (!data) {
      logError(tag, "update user info fail", error);
      return false;
    }
    if (changes !== this.#changes) return this.updateUserInfo(); // the answer may be older than the change
    if (readSetting("deletionUnanswered")) void writeSetting("deletionUnanswered", undefined); // the account exists
    await this.setUserInfo(data.user);
    this.#upToDate = currentAccount.value;
    return true;
  }

  async setUserInfo(user: UserInfo): Promise<void> {
    const { keyValueStore } = services;
    await enterAccount(user.uid);
    // Other tabs follow as soon as the uid changes, so it is written last.
    await keyValueStore.writeString("UserInfo", JSON.stringify(UserInfo.write(user)));
    await keyValueStore.writeString("session_id", this.sessionMark!, false);
    await keyValueStore.writeString(currentUidKey, user.uid, false);
    this.#showUserInfo(user);
  }

  /** Changes the user's record on this device at once, without fetching it from the service. */
  async changeUserInfo(changes: Partial<UserInfo>): Promise<void> {
    this.#changes++;
    if (this.userInfo !== nobody) await this.setUserInfo({ ...this.userInfo, ...changes });
  }

  /** Signs out at the user's wish. Returns false when the service can't be told: then they stay signed in. */
  logout(): Promise<boolean> {
    logWarning(tag, `logout ${this.activeUserUid}`);
    return this.#leaveWith(async () => {
      const reply = await logOut({ fromSearch: false });
      const endedBefore = refusesSession(reply.code);
      return endedBefore || !commonHandleRespError(reply);
    });
  }

  /** Deletes the account at the service and its data on this device. Returns false when the service refuses. */
  async deleteAccount(reason: string, verificationCode: string): Promise<boolean> {
    const parts = [import("./deletion/eraseAccountData"), import("./deletion/requestDeletion")] as const;
    const [{ eraseAccountData }, { requestDeletion }] = await coverWhile(Promise.all(parts)); // a second tap meanwhile does nothing
    const { activeUserUid, sessionMark } = this;
    logWarning(tag, `delete account ${activeUserUid}`);
    const requestAll = async () => {
      const isGone = await requestDeletion(reason, verificationCode);
      if (isGone) await forgetLogins(activeUserUid, sessionMark); // now, as the session proves whose they are
      return isGone;
    };
    return this.#leaveWith(requestAll, eraseAccountData);
  }

  /** `agree` asks the service and returns whether the account may be left. */
  async #leaveWith(agree: () => Promise<boolean>, erase?: (uid: string) => Promise<void>): Promise<boolean> {
    showLoading();
    this.#leaving = true;
    try {
      await this.notifyAccountAwareListeners(true);
      if (!(await agree())) {
        void this.notifyAccountAwareListeners(false);
        return false;
      }
      const { activeUserUid } = this;
      await this.#end();
      await erase?.(activeUserUid);
      return true;
    } finally {
      this.#leaving = false;
      hideLoading();
    }
  }

  /**
   * Changes to another account of the same person, whose session works already. There is no sign-out in between, and
   * what other apps have shared stays for them.
   */
  async changeAccount(mark: string, user: UserInfo): Promise<void> {
    const { activeUserUid: formerUid, sessionMark: former } = this;
    this.#leaving = true;
    try {
      await this.notifyAccountAwareListeners(true);
    } finally {
      this.#leaving = false;
    }
    this.sessionMarks.set(mark);
    await this.setUserInfo(user);
    if (former) forgetOldSession(former, formerUid);
  }

  /** Call it when the service refuses the session. The user has to sign in again and is told why. */
  async forceLogout(code: number): Promise<void> {
    if (!this.isSignedIn || this.#leaving) return;
    const { activeUserUid } = this;
    const isDeleted = readSetting("deletionUnanswered");
    logWarning(tag, `forceLogout ${activeUserUid}`);
    await this.leaveAccount();
    for (const overlay of overlays.open) overlay.close();
    if (isDeleted) await eraseDeleted(activeUserUid);
    const source = isDeleted ? "normal" : code === 403 ? SignInReason.authError : SignInReason.authExceed;
    await pages.go("/signin", { source });
  }

  /** Signs out on this device without asking the service to end the session. */
  async leaveAccount(): Promise<void> {
    this.#leaving = true;
    try {
      await this.notifyAccountAwareListeners(true);
      await this.#end();
    } finally {
      this.#leaving = false;
    }
  }

  async #end(): Promise<void> {
    await keepSharesFor(this.activeUserUid);
    await this.accountCleanup();
  }

  /** Ends the session on this device. The account's database and settings stay for its next sign-in. */
  async accountCleanup(): Promise<void> {
    const { keyValueStore } = services;
    logWarning(tag, "start cleanup");
    const { activeUserUid, sessionMark: mark } = this;
    this.sessionMarks.set(undefined);
    // Another tab may have signed somebody in meanwhile.
    if (keyValueStore.readString("session_id", false) === mark) {
      void this.setVisitorMode(false);
      void keyValueStore.removeKey("session_id", false);
      void keyValueStore.removeKey(currentUidKey, false);
    }
    if (mark) forgetOldSession(mark, activeUserUid);
    const ended = enterAccount("");
    this.#showUserInfo(nobody);
    await ended;
    logWarning(tag, "cleanup done");
  }

  /** Takes over the session that another tab has opened for the same account. */
  #followTabs(): void {
    const { keyValueStore } = services;
    const mark = keyValueStore.readString("session_id", false);
    if (mark && keyValueStore.readString(currentUidKey, false) === this.activeUserUid) this.sessionMarks.set(mark);
  }

  #showUserInfo(user: UserInfo): void {
    this.userInfo = user;
    logInfo(tag, `_onUserInfoUpdated: ${user.uid}`);
    applyUserToErrorReports(user);
    this.notifyListenersSafely();
  }
}

/** The user's record as the device has stored it. */
function storedUserInfo(): UserInfo {
  try {
    const stored = services.keyValueStore.readString("UserInfo");
    if (stored) return UserInfo.read(JSON.parse(stored));
  } catch (error) {
    logError(tag, "restore userinfo parse error", error);
  }
  return nobody;
}

async function eraseDeleted(uid: string): Promise<void> {
  try {
    const { eraseAccountData } = await import("./deletion/eraseAccountData");
    await Promise.all([eraseAccountData(uid), forgetLogins(uid)]);
  } catch (error) {
    logError(tag, "the deleted account's data stays", error);
  }
}

async function forgetLogins(uid: string, mark?: string): Promise<void> {
  await forgetWebPages(uid, mark, "all").catch((error) =>
    logError(tag, "the host keeps the logins at websites", error),
  );
}

function forgetOldSession(mark: string, uid: string): void {
  forgetWebPages(uid, mark, "session").catch((error) => logWarning(tag, "the host keeps the session's pages", error));
  forgetSession(mark).catch((error) => logWarning(tag, "the host keeps the session's cookie", error));
}
