/*
 * Gathers switches, tools and links to further pages for developers. Simple switches write their
 * setting and show the new value through useSetting; those for the environment and the proxy also
 * call restartApp, which reloads after a delay. Heavier work lives in developerActions, and the
 * log upload is handled at the end here. Only the proxy address is kept as local state, because it
 * is typed before it is stored.
 */
import { useState } from "react";
import { logWarning } from "../../foundation/log/logger";
import { uploadLog } from "../../foundation/log/uploadLog";
import { openUrlExternally } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";
import { readSetting, useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { TextField } from "../../ui/controls/TextField";
import { hideLoading, showLoading } from "../../ui/overlay/showLoading";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import { forgetReadyPictures } from "../../ui/pictures/readyPictures";
import { showPushDebugDialog } from "../launch/push/showPushDebugDialog";
import styles from "./DeveloperPage.module.css";
import {
  cleanUpDatabase,
  clearContentCaches,
  restartApp,
  shareLog,
  showDeviceInfo,
  showExploreTab,
} from "./developerActions";

/**
 * Fills the field when no address is stored. It becomes a setting only when the proxy is switched
 * on.
 */
const standardProxy = "192.168.1.100:8888";
/**
 * Shared by both switches that restart the app. It tells the user that the change has worked and
 * takes effect after the restart.
 */
const changed = "切换成功，应用自动退出，重新启动生效";

/** For developers and testers, so its texts aren't translated. Settings that concern the whole app restart it. */
export default function DeveloperPage() {
  // The sign-in state is read while drawing and not subscribed to, so the Cleanup DB row follows
  // it only at the next drawing.
  const { accountManager } = services;
  const { shortcutAddress } = startRecord();
  // The stored address is read once, when the page opens. Typing changes just this state.
  const [proxy, setProxy] = useState(() => readSetting("proxyAddress") ?? standardProxy);

  // Stores the switch first and the address with it when turning on, then restarts. Turning off
  // leaves the stored address as it was, so it is in the field again next time. An address edited
  // while the proxy is on is stored only when the proxy is next switched on.
  function switchProxy(on: boolean) {
    void writeSetting("proxyEnable", on);
    if (on) void writeSetting("proxyAddress", proxy);
    restartApp(changed);
  }
  // The useSetting calls inside the markup are hooks, so the rows that contain them must be drawn
  // unconditionally. Rows without a hook, such as Shortcuts and Cleanup DB, may depend on a
  // condition.
  return (
    <AppPageFrame top={<TopBar title="Developer" />}>
      <CardColumn>
        <SettingsCard>
          <SettingsRow title="FCM Token" onTap={showPushDebugDialog} />
          {shortcutAddress && <SettingsRow title="Shortcuts" onTap={() => openUrlExternally(shortcutAddress)} />}
          <SettingsRow
            title="使用正式环境"
            on={useSetting("envSwitcher")}
            onChange={(on) => {
              // Logged as a warning before the write, so the log shows the requested value ahead
              // of the restart entry.
              logWarning("dev", `setReleaseEnv ${on}`);
              void writeSetting("envSwitcher", on);
              restartApp(changed);
            }}
          />
          <SettingsRow
            title="Toast 上报事件"
            on={useSetting("envToastEventName")}
            onChange={(on) => writeSetting("envToastEventName", on)}
          />
        </SettingsCard>
        <SettingsCard>
          {accountManager.isSignedIn && <SettingsRow title="Cleanup DB" throttle={500} onTap={cleanUpDatabase} />}
          <SettingsRow title="Upload Log" throttle={500} onTap={uploadLogNow} />
          <SettingsRow title="Share Log" throttle={500} onTap={shareLog} />
          <SettingsRow title="Remote flag switch" onTap={() => pages.push("/dev/remote_flag_switch")} />
          <SettingsRow title="Config key manage" onTap={() => pages.push("/dev/config_key")} />
          <SettingsRow title="Device Info" onTap={showDeviceInfo} />
        </SettingsCard>
        <SettingsCard>
          <div className={styles.proxy}>
            <TextField value={proxy} onChange={setProxy} aria-label="Proxy" inputMode="url" autoCapitalize="off" />
          </div>
          <SettingsRow title="启用系统代理" on={useSetting("proxyEnable")} onChange={switchProxy} />
        </SettingsCard>
        <SettingsCard>
          <SettingsRow title="UI Components" onTap={() => pages.push("/dev/ui_component")} />
          <SettingsRow title="Show Live Chat" onTap={showExploreTab} />
          <SettingsRow
            title="trigger crash"
            onTap={() => {
              // Thrown while a tap is handled and not during drawing, so a React error boundary
              // would not catch it.
              throw new Error("Test Crash");
            }}
          />
          <SettingsRow title="Free Memory" onTap={forgetReadyPictures} />
          <SettingsRow title="Clear App Banner Cache" onTap={clearContentCaches} />
          <SettingsRow
            title="朗读消息是否分段"
            on={useSetting("spiltMessageWhenRead")}
            onChange={(on) => writeSetting("spiltMessageWhenRead", on)}
          />
          <SettingsRow title="Markdown Preview" onTap={() => pages.push("/dev/markdown")} />
          <SettingsRow title="震动参数设置" onTap={() => pages.push("/dev/vibration")} />
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}

/**
 * Shows the loading overlay while the log is sent. uploadLog reports by its result whether the log
 * arrived, and the overlay is taken away before either toast appears.
 */
async function uploadLogNow(): Promise<void> {
  showLoading();
  const arrived = await uploadLog("manual");
  hideLoading();
  if (arrived) showToast("upload success");
  else showToast("upload fail", { type: "error" });
}
