/*
 * Decides whether the configured news is still unseen on this device, and shows it in a sheet
 * whose button leads to the configured address. The version number ties both parts together: it is
 * compared with the stored one, stored when the sheet is shown, and sent with both usage events.
 */
import { useEffect } from "react";
import { JumpTypeEnum } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import { isInactiveMode } from "../../foundation/remoteConfig/isInactiveMode";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import type { NewFunctionConfig } from "./NewFunctionConfigManager";
import styles from "./showNewFunctionSheet.module.css";

/** Shows what is new, once for each version on this device. Resolves when the user has closed it. */
export async function showNewFunctionSheetIfNeeded(): Promise<void> {
  const config = services.newFunctionConfigManager.config.value;
  // Only a higher version than the stored one is shown: after 3, another 3 or a 2 stays hidden and
  // a 4 appears. Without a config, or in inactive mode, nothing is stored, so the news can still
  // come later.
  if (!config || config.version <= readSetting("showedNewFuncVersion") || isInactiveMode()) return;
  logInfo("HomeStateManager", "show new function bottom sheet");
  // Noted before the sheet opens, not after it closes, so a sheet that is still open when the app
  // ends counts as shown.
  void writeSetting("showedNewFuncVersion", config.version);
  await showAppSheet(<NewFunctionSheet {...config} />, { showHandle: true });
}

function NewFunctionSheet({ image, title, subtitle, buttonTitle, buttonUrl, version }: NewFunctionConfig) {
  const sheet = usePage();
  // Reported after the sheet has been rendered, and not again when it renders anew with the same
  // version.
  useEffect(() => services.eventTracker.reportEvent("new_function_show", { version: String(version) }), [version]);
  const open = () => {
    services.eventTracker.reportEvent("new_function_click", { version: String(version) });
    // The sheet closes first, so that the target doesn't open on top of it. This also lets
    // `showNewFunctionSheetIfNeeded` resolve without waiting for the routing.
    sheet.close();
    void services.deepLinkRouter.route(buttonUrl, JumpTypeEnum.innerBrowser);
  };
  return (
    <div className={styles.sheet}>
      <div className={styles.picture}>
        <NetworkImageView url={image} placeholder={null} errorView={null} />
      </div>
      <h2 className={styles.title} dir="auto">
        {title}
      </h2>
      <p className={styles.subtitle} dir="auto">
        {subtitle}
      </p>
      <AppPillButton label={buttonTitle} size="large" width="100%" onTap={open} />
    </div>
  );
}
