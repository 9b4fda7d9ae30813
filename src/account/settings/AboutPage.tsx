/*
 * Shows the app's icon, name and version above the rows that lead to the legal documents. Name and
 * version are taken from the start record during rendering. A document row hands its path and its
 * translated title to the web view page, so that page opens with the title the row had.
 */
import { isDebugBuild } from "../../foundation/isDebugBuild";
import { startRecord } from "../../foundation/startRecord";
import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { pages } from "../../ui/pages/pages";
import { Icon } from "../../ui/theme/Icon";
import styles from "./AboutPage.module.css";

export default function AboutPage() {
  const text = useTexts();
  const { appName } = startRecord();
  // Within this component the name hides the browser's global `document`. It's called as a plain
  // function that returns a row, not used as a component.
  const document = (title: PlainMessageKey, path: string) => (
    <SettingsRow title={text(title)} onTap={() => pages.push("/webview", { path, title: text(title) })} />
  );
  return (
    <AppPageFrame top={<TopBar title={text("about")} />}>
      <CardColumn>
        <header className={styles.header}>
          <Icon name="v3/logo/tessor" size={60} />
          <h2 className={styles.name}>{appName}</h2>
          <p className={styles.version}>{versionText()}</p>
        </header>
        <SettingsCard>
          {document("commonTermsOfUse", "/terms")}
          {document("commonPrivacyPolicy", "/privacy")}
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}

/** Debug builds also name the build. */
function versionText(): string {
  // With version 1.2.3 and build number 45, a debug build shows "v1.2.3(45 BuildTime:…)" and any
  // other shows "v1.2.3".
  const { version, buildNumber, buildTime } = startRecord();
  return isDebugBuild() ? `v${version}(${buildNumber} BuildTime:${buildTime})` : `v${version}`;
}
