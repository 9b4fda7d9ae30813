/*
 * Runs the ways of signing in through one path. Google, a session handed over by a web page, and
 * the visitor sign-in each pass a callback to `#signIn`, which leaves the current account, runs
 * the callback to get a session and then lets `#completeSignIn` load the user's record and open
 * home. A callback or later step that returns false or throws ends in `accountCleanup`. The e-mail
 * button only opens a web page, and its sign-in comes back through `signInWithSession`.
 */
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { reportError } from "../foundation/reports/errorReports";
import { services } from "../foundation/services";
import { networkErrorText, text } from "../l10n/texts";
import { inTime } from "../platform/inTime";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { hideLoading, showLoading } from "../ui/overlay/showLoading";
import { showToast } from "../ui/overlay/showToast";
import { answerWithoutCode, isMissingCode } from "../ui/pages/openInNewVersion";
import { pages } from "../ui/pages/pages";
import { chooseGoogleAccount } from "./chooseGoogleAccount";
import { type GoogleAccount, GoogleSignInUnavailable } from "./GoogleAccount";
import { forgetSession, keepSession, userOf } from "./hostSessions";
import { openHome } from "./openHome";
import { AuthCodeUserReply, getUserInfoByAuthCode, googleOauthCallback, specialAuth } from "./signInRequests";

const tag = "sign";
/** How long a sign-in waits for the remote configuration, in ms. */
const longestWaitForFlags = 2000;

/** The ways into an account. One sign-in runs at a time, and one that fails leaves nobody signed in. */
export class SignInFlow {
  /**
   * Set before the first await in `#signIn`, so two calls can't both get past the check. The
   * second one returns silently.
   */
  #running = false;
  /**
   * Separate from `#running`, because `#takeSession` awaits the host and the service before it
   * reaches `#signIn`.
   */
  #takesSession = false;

  async signInWithGoogle(): Promise<void> {
    services.eventTracker.reportEvent("login_method_click", { method: "google" });
    try {
      // Without an account nothing happens and no message is shown. Errors while choosing land in
      // the catch below, whereas errors of the authentication itself are already handled in
      // `#trySignIn`.
      const account = await chooseGoogleAccount();
      if (account) await this.#signIn(() => this.#authenticateGoogleAccount(account));
    } catch (error) {
      if (error instanceof GoogleSignInUnavailable) {
        logWarning(tag, "handleGoogleSignIn error, sign_in_failed use webview", error);
        this.signInWithWebPage(true);
      } else if (isMissingCode(error)) {
        await answerWithoutCode();
      } else {
        logInfo(tag, "Direct Google auth also failed", error);
        reportError(error, "sign in fail, step3");
        showFailure(`(${error})`);
      }
    }
  }

  /** Opens a web page for the sign-in. It hands the session over to `signInWithSession`, also after a reload. */
  signInWithWebPage(googleMode = false): void {
    services.eventTracker.reportEvent("login_method_click", { method: "email" });
    void pages.push("/webview", { path: "/login", queryParameters: googleMode ? { login_mode: "google" } : {} });
  }

  /** Takes the session that a web page of the service has opened. One that doesn't work changes nothing. */
  async signInWithSession(sessionId: string): Promise<void> {
    if (this.#takesSession) return; // the page said it twice
    this.#takesSession = true;
    try {
      await this.#takeSession(sessionId);
    } finally {
      this.#takesSession = false;
    }
  }

  async #takeSession(sessionId: string): Promise<void> {
    const { accountManager } = services;
    let mark: string;
    try {
      mark = await keepSession(sessionId);
      if (mark === accountManager.sessionMark) return;
      // With somebody signed in, the new session is tested before anything is given up, since
      // `#signIn` would sign the present user out first.
      if (accountManager.isSignedIn) {
        const owner = await userOf(mark);
        if (!owner) {
          await forgetSession(mark);
          throw new Error("The service refuses the session.");
        }
        // Same uid: only the mark is replaced and stored. No listener hears of a sign-out, and the
        // open page stays.
        if (owner.uid === accountManager.activeUserUid) {
          accountManager.saveSessionMark(mark); // the account goes on under another session
          return;
        }
      }
    } catch (error) {
      logError(tag, "the session was not taken", error);
      pages.popTo("/signin");
      showFailure(`(${error})`);
      return;
    }
    // Reached when nobody is signed in or the session belongs to another user. The mark is saved
    // inside the callback because `#signIn` calls `leaveAccount` first, which clears the mark;
    // saved earlier, the new one would be lost. No uid is known at that point, so it stays in
    // memory until `setUserInfo` stores it.
    await this.#signIn(async () => {
      pages.popTo("/signin");
      accountManager.saveSessionMark(mark);
      return true;
    });
  }

  /** Signs in without a name, to the account that belongs to this installation. */
  signInAsVisitor(): Promise<void> {
    // `commonHandleRespError` returns true for a reply that failed, hence the negation.
    return this.#signIn(async () => !commonHandleRespError(await specialAuth()), true);
  }

  /** `openSession` returns whether there is a session now. */
  async #signIn(openSession: () => Promise<boolean>, asVisitor = false): Promise<void> {
    if (this.#running) return;
    this.#running = true;
    const { accountManager } = services;
    showLoading();
    try {
      if (accountManager.isSignedIn) await accountManager.leaveAccount();
      const signedIn = await this.#trySignIn(openSession, asVisitor);
      // Also drops a mark that the callback has saved when a later step failed, so no half-open
      // session remains.
      if (!signedIn) await accountManager.accountCleanup();
    } finally {
      hideLoading();
      this.#running = false;
    }
  }

  async #trySignIn(openSession: () => Promise<boolean>, asVisitor: boolean): Promise<boolean> {
    try {
      // The second step runs only if the first one got a session.
      return (await openSession()) && (await this.#completeSignIn(asVisitor));
    } catch (error) {
      logError(tag, "login success after step failed", error);
      // Full storage gets its own text, because `showFailure` would blame the network.
      const isStorageFull = error instanceof DOMException && error.name === "QuotaExceededError";
      if (isStorageFull) showToast(text("storageFull"), { type: "error" });
      else showFailure(`(${error})`);
      return false;
    }
  }

  async #authenticateGoogleAccount(account: GoogleAccount): Promise<boolean> {
    const reply = await googleOauthCallback(account);
    if (commonHandleRespError(reply)) {
      logError(tag, "google login fail", reply.error);
      return false;
    }
    const { needVerify, authCode } = reply.data;
    // A login that still needs the e-mail check returns false, so `#signIn` cleans up and resets
    // `#running` while the page is open. The session from that page can then start a new run
    // through `signInWithSession`.
    if (needVerify && authCode) await this.#verifyWithAuthCode(authCode);
    return !needVerify;
  }

  /** Opens a web page on which the user confirms their e-mail address. It then hands over the session. */
  async #verifyWithAuthCode(authCode: string): Promise<void> {
    const reply = await getUserInfoByAuthCode({ authCode });
    if (commonHandleRespError(reply)) return;
    const user = reply.data;
    void pages.push("/webview", {
      path: "/email-auth",
      queryParameters: {
        need_verify: "ture",
        auth_code: authCode,
        email: user.email,
        user_info: JSON.stringify(AuthCodeUserReply.write(user)),
      },
    });
  }

  async #completeSignIn(asVisitor: boolean): Promise<boolean> {
    const { accountManager, installReports, remoteConfigManager } = services;
    // Comes before the record and the home page, so that flags which arrive within 2000 ms already
    // count there.
    await inTime(remoteConfigManager.checkRemoteConfigUpdate(), longestWaitForFlags);
    // On success this has entered the account and stored uid and mark through `setUserInfo`. The
    // steps below rely on that: `userInfo` is the new user's by then.
    if (!(await accountManager.updateUserInfo())) {
      showFailure("UserInfo get failed");
      return false;
    }
    // Written for each sign-in, so that false replaces a true left by an earlier visitor.
    await accountManager.setVisitorMode(asVisitor);
    const { createdAt, currentDatetime } = accountManager.userInfo;
    // Compared with undefined rather than tested for truth, so a 0 would still be reported.
    if (createdAt !== undefined && currentDatetime !== undefined) {
      installReports.reportNewUserSignIn(createdAt, currentDatetime);
    }
    await openHome("signin");
    return true;
  }
}

function showFailure(reason: string): void {
  showToast(`${networkErrorText()}\n${reason}`, { type: "error" });
}
