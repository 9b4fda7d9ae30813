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
import { colorStatusBar } from "../ui/pages/statusBar";
import { applyThemeMode } from "../ui/theme/theme";
import { watchViewport, windowSize } from "../ui/viewport";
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
 * Starts the app. The first screen waits only for its own code and texts: the database opens meanwhile, and the
 * service's answers come later.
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
    flushSync(() => root.render(<Root />)); // otherwise the browser might draw a frame without the page
    afterFrame(finishStart);
  } catch (error) {
    logError("base", "The first page could not be loaded.", error);
    await texts.catch(() => {}); // without them the notice is in English
    const message = text(canStore() ? "serviceUnreachable" : "storageRefused");
    root.render(<Notice message={message} button={text("reload")} onTap={() => location.reload()} />);
  }
}

function prepareApp(): void {
  setupLogger(); // before everything that could fail
  initErrorReporting();
  const { accountManager } = services;
  checkVersionUpgrade();
  // Begun here since it takes a while. If it fails, the first call to the database fails, too.
  if (accountManager.isSignedIn) services.coreDatabase.open().catch(() => {});
  beginAnewWithOtherAccount();
  endNotificationsWithAccount();
  receiveLaunch();
  followSetting("systemMode", applyThemeMode);
  answerTapsWithoutCode();
  pages.observe(logPageChange);
  if (isDebugBuild()) showEventsInToasts();
}

/** Runs after the first frame: browsers send few requests at a time, and the first page's files go first. */
async function finishStart(): Promise<void> {
  reportAppStart();
  void updateIpLocation();
  colorStatusBar(pages);
  watchViewport();
  windowSize.follow(services.windowOrientationManager.onWindowSizeChanged);
  followSetting("locale", followLanguage);
  await (services.accountManager.isSignedIn ? services.initOnAccountReady() : prepareHomePage());
  await registerServiceWorker(); // last, since it loads all files of the app
}

/** Users can tell their browser to store nothing. */
function canStore(): boolean {
  try {
    return localStorage !== undefined;
  } catch {
    return false;
  }
}

/** Whether the first page is one for signed-out users, for which `startRoutes` are enough as they are. */
function isForSignedOut(path: string): boolean {
  return !services.accountManager.isSignedIn && (path === "/" || Object.hasOwn(startRoutes, path));
}

/** Leads signed-out users from pages that aren't `open` to the sign-in page. */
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
