/*
 * Draws the sign-in page and starts the background work that belongs to it. After the first frame
 * an effect reveals the title, starts the connection watch, asks for the remote flags, preloads
 * what the buttons need and, after a forced sign-out, explains it in a dialog. The buttons only
 * call `signInFlow`, which does the sign-in and leaves the page when it succeeds.
 */
import { useEffect, useState } from "react";
import { logInfo } from "../foundation/log/logger";
import { isInactiveMode } from "../foundation/remoteConfig/isInactiveMode";
import { services } from "../foundation/services";
import { useNotifier } from "../foundation/useNotifier";
import { TaggedText } from "../l10n/TaggedText";
import { text as appText, type PlainMessageKey } from "../l10n/texts";
import { useTexts } from "../l10n/useTexts";
import { afterFrame } from "../platform/frames";
import { TapOpacity } from "../ui/controls/TapOpacity";
import { showMessageDialog } from "../ui/overlay/showMessageDialog";
import { pages } from "../ui/pages/pages";
import type { ParametersOf } from "../ui/pages/routes";
import { prepareGoogleSignIn } from "./chooseGoogleAccount";
import type { SignInReason } from "./routes";
import { SignInButton } from "./SignInButton";
import { SignInIcon } from "./SignInIcon";
import styles from "./SignInPage.module.css";
import { SignInTitle } from "./SignInTitle";
import type { SignInIconName } from "./signInIcons";

/**
 * Shown as plain pictures without a tap action. The names also serve as React keys, so each may
 * appear only once.
 */
const platforms: readonly SignInIconName[] = [
  "v3/fill/chrome_logo",
  "v3/fill/edge_logo",
  "v3/fill/win_logo",
  "v3/fill/mac_logo",
  "v3/fill/apple_logo",
  "v3/fill/android_logo",
];

export default function SignInPage({ source }: ParametersOf<"/signin">) {
  const text = useTexts();
  // The welcome moves in anyway. So the first frame has only its place, and the buttons are there sooner.
  const [isDrawn, setIsDrawn] = useState(false);
  // The effect returns the result of `afterFrame`, which React keeps as the cleanup for unmounting
  // or a new `source`. A changed `source` runs all of it again, including the report and the
  // notice.
  useEffect(
    () =>
      afterFrame(() => {
        setIsDrawn(true);
        logInfo("signin", `signin page init state, ${source}`);
        services.eventTracker.reportEvent("login_show");
        services.connectionManager.startConnectionWatch();
        void services.remoteConfigManager.checkRemoteConfigUpdate();
        // Loads what the buttons open, before they are tapped. If that fails, the tap tries again.
        prepareGoogleSignIn().catch(() => {});
        import("../ui/web/TsWebViewPage").catch(() => {});
        // `forceLogout` passes "normal" after an account deletion, which needs no explanation. The
        // second check keeps the notice away from somebody who has a session, for example when the
        // page is opened with an old `source`.
        if (source !== "normal" && !services.accountManager.isSignedIn) forceLogoutNotice(source);
      }),
    [source],
  );
  const { remoteConfigManager, signInFlow } = services;
  // The result isn't used. The call is there to render again, so that `isInactiveMode()` below is
  // read anew and the platform logos appear or vanish.
  useNotifier(remoteConfigManager.updatedKeys); // the flags may arrive while the page is open
  return (
    <div className={styles.page}>
      <main className={styles.content}>
        {isDrawn ? (
          <>
            <SignInTitle />
            <p className={styles.subtitle}>{text("chatWithTopModels")}</p>
          </>
        ) : (
          <div className={styles.welcomePlace} />
        )}
        <div className={styles.lower}>
          {!isInactiveMode() && (
            <div className={styles.platforms}>
              <p>{text("oneAccountAllDevices")}</p>
              <div className={styles.logos}>
                {platforms.map((name) => (
                  <SignInIcon key={name} name={name} size={28} />
                ))}
              </div>
            </div>
          )}
          <div className={styles.buttons}>
            <SignInButton
              label={text("continueWithGoogle")}
              icon={<SignInIcon name="v3/fill/google_logo" size={17} />}
              primary
              onTap={() => signInFlow.signInWithGoogle()}
            />
            <SignInButton
              label={text("continueWithEmail")}
              icon={<SignInIcon name="v3/fill/email" size={24} />}
              onTap={() => signInFlow.signInWithWebPage()}
            />
          </div>
        </div>
        <p className={styles.terms}>
          <TaggedText
            message="agreeToTerms"
            tags={{ terms: legalLink("/terms", "termsOfUse"), privacy: legalLink("/privacy", "privacyPolicy") }}
          />
        </p>
      </main>
    </div>
  );
}

/**
 * Returns a render function: `TaggedText` hands it the words inside the tag, which become the
 * link. The page title is looked up at the tap, so it is in the language of that moment.
 */
function legalLink(path: string, title: PlainMessageKey) {
  return (words: string) => (
    <TapOpacity className={styles.link} onTap={() => pages.push("/webview", { path, title: appText(title) })}>
      {words}
    </TapOpacity>
  );
}

/** Says why the user has to sign in again. */
function forceLogoutNotice(source: SignInReason): void {
  // Any other reason gets the texts about an expired login. For instance, a refusal with code 403
  // arrives as `SignInReason.authError`, other codes as `SignInReason.authExceed`.
  const exceeded = source === "auth-exceed";
  showMessageDialog({
    tag: "_forceLogoutDialogTag",
    title: appText(exceeded ? "deviceLimitTitle" : "loginExpiredTitle"),
    content: appText(exceeded ? "deviceLimitMessage" : "loginExpiredMessage"),
    actions: [{}],
  });
}
