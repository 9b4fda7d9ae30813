import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import "../ui/theme/base.css";
import "./registerServices";
import { followLanguage } from "../account/settings/followLanguage";
import { systemLocale } from "../foundation/device/clientLocale";
import { updateIpLocation } from "../foundation/device/ipLocation";
import { isDebugBuild } from "../foundation/isDebugBuild";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { setupLogger } from "../foundation/log/setupLogger";
import { initErrorReporting } from "../foundation/reports/errorReports";
import { services } from "../foundation/services";
import { followSetting } from "../foundation/storage/readSetting";
import { loadTexts, text } from "../l10n/texts";
import { afterFrame } from "../platform/frames";
import { loadCode } from "../platform/loadCode";
import { answerTapsWithoutCode } from "../ui/pages/openInNewVersion";
import { pages } from "../ui/pages/pages";
import { applyThemeMode } from "../ui/theme/theme";
import { windowSize } from "../ui/viewport";
import { beginAnewWithOtherAccount } from "./beginAnewWithOtherAccount";
import { checkVersionUpgrade } from "./checkVersionUpgrade";
import { endNotificationsWithAccount } from "./endNotificationsWithAccount";
import { receiveLaunch } from "./launch/arrivals";
import { loadLostStyles } from "./loadLostStyles";
import { logPageChange } from "./logPageChange";
import { Notice } from "./Notice";
import { prepareHomePage } from "./prepareHomePage";
import { Root } from "./Root";
import { registerServiceWorker } from "./registerServiceWorker";
import { reportAppStart } from "./reportAppStart";
import { showEventsInToasts } from "./showEventsInToasts";
import { addOtherRoutes, startRoutes } from "./startRoutes";

/**
 * Brings the app up. The first screen waits for its own code and texts, and for nothing else: the database opens
 * meanwhile, and what the service has to say comes whenever it comes.
 */
export async function startApp(): Promise<void> {
  loadLostStyles();
  const root = createRoot(document.getElementById("root")!);
  const texts = loadAppTexts();
  try {
    prepareApp();
    if (!isForSignedOut(location.pathname)) await addOtherRoutes();
    await Promise.all([pages.start(startRoutes, leadToSignIn), texts]);
    logInfo("base", "Run App");
    flushSync(() => root.render(<Root />)); // otherwise the next frame may come before the page
    afterFrame(finishStart);
  } catch (error) {
    logError("base", "The first page could not be loaded.", error);
    await texts.catch(() => {}); // without them the notice speaks English
    const message = text(canStore() ? "serviceUnreachable" : "storageRefused");
    root.render(<Notice message={message} button={text("reload")} onTap={() => location.reload()} />);
  }
}

function prepareApp(): void {
  // What everything else stands on
  setupLogger();
  initErrorReporting();
  const { accountManager } = services;

  // Services outside of the app
  void updateIpLocation();

  // The app
  checkVersionUpgrade();
  // Opening takes a while. If it fails, the first call to the database tells so.
  if (accountManager.isSignedIn) services.coreDatabase.open().catch(() => {});
  beginAnewWithOtherAccount();
  endNotificationsWithAccount();
  receiveLaunch();
  followSetting("systemMode", applyThemeMode);
  answerTapsWithoutCode();
  pages.observe(logPageChange);
  if (isDebugBuild()) showEventsInToasts();
}

/** A browser sends six requests at a time. A slow service must not keep the first page's files waiting. */
async function finishStart(): Promise<void> {
  reportAppStart();
  windowSize.follow(services.windowOrientationManager.onWindowSizeChanged);
  followSetting("locale", followLanguage);
  await (services.accountManager.isSignedIn ? services.initOnAccountReady() : prepareHomePage());
  await registerServiceWorker(); // it loads everything else
}

/** Browsers can be told to refuse it. */
function canStore(): boolean {
  try {
    return localStorage !== undefined;
  } catch {
    return false;
  }
}

/** Whether the page that comes first is among the `startRoutes`. */
function isForSignedOut(path: string): boolean {
  return !services.accountManager.isSignedIn && (path === "/" || Object.hasOwn(startRoutes, path));
}

/** Signed-out users see only the pages that are open to them. */
function leadToSignIn(): string | undefined {
  return services.accountManager.isSignedIn ? undefined : pages.locationOf("/signin", { source: "normal" });
}

async function loadAppTexts(): Promise<void> {
  try {
    await loadCode(() => loadTexts(systemLocale().baseName));
  } catch (error) {
    logWarning("base", "The texts could not be loaded. The app speaks English.", error);
    await loadTexts("en");
  }
}
