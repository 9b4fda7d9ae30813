import { createRoot } from "react-dom/client";
import "../ui/theme/base.css";
import "./registerServices";
import { systemLocale } from "../foundation/device/clientLocale";
import { updateIpLocation } from "../foundation/device/ipLocation";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { setupLogger } from "../foundation/log/setupLogger";
import { initErrorReporting } from "../foundation/reports/errorReports";
import { services } from "../foundation/services";
import { loadTexts, text } from "../l10n/texts";
import { afterFrame } from "../platform/frames";
import { pages } from "../ui/pages/pages";
import { applyThemeMode } from "../ui/theme/theme";
import { windowSize } from "../ui/viewport";
import { beginAnewWithOtherAccount } from "./beginAnewWithOtherAccount";
import { logPageChange } from "./logPageChange";
import { Notice } from "./Notice";
import { prepareHomePage } from "./prepareHomePage";
import { Root } from "./Root";
import { registerServiceWorker } from "./registerServiceWorker";
import { reportAppStart } from "./reportAppStart";
import { routes } from "./routes";

/**
 * Brings the app up. The first screen waits for its own code and texts, and for nothing else: the database opens
 * meanwhile, and what the service has to say comes whenever it comes.
 */
export async function startApp(): Promise<void> {
  // What everything else stands on
  setupLogger();
  initErrorReporting();

  // Services outside of the app
  void updateIpLocation();

  // The app
  const { accountManager, configManager, storageManager, windowOrientationManager } = services;
  if (!configManager.readConfigValue("firstLaunchTime", 0)) {
    void configManager.writeConfigValue("firstLaunchTime", Date.now());
  }
  // Opening takes a while. Whoever asks the database later hears of a failure.
  if (accountManager.isSignedIn) storageManager.prepareUserDatabase().catch(() => {});
  beginAnewWithOtherAccount();
  applyThemeMode(configManager.readConfigValue("systemMode", 0));
  windowSize.subscribe(windowOrientationManager.onWindowSizeChanged);
  pages.observe(logPageChange);

  const root = createRoot(document.getElementById("root")!);
  try {
    await Promise.all([pages.start(routes), loadAppTexts()]);
    logInfo("base", "Run App");
    root.render(<Root />);
  } catch (error) {
    logError("base", "The first page could not be loaded.", error);
    root.render(
      <Notice message={text("serviceUnreachable")} button={text("reload")} onTap={() => location.reload()} />,
    );
  }

  // A browser sends six requests at a time. A slow service must not keep the first page's files waiting.
  afterFrame(async () => {
    reportAppStart();
    await (accountManager.isSignedIn ? services.initOnAccountReady() : prepareHomePage());
    await registerServiceWorker(); // it loads everything else
  });
}

async function loadAppTexts(): Promise<void> {
  try {
    await loadTexts(systemLocale().baseName);
  } catch (error) {
    logWarning("base", "The texts could not be loaded. The app speaks English.", error);
  }
}
