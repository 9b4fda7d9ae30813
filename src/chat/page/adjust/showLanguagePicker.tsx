/*
 * Lets the user pick a language in a sheet and remembers the choice. The sheet closes with a bare
 * code; showLanguagePicker then updates the recentLocale setting and adds the name for the caller.
 */
import { clientLocales } from "../../../foundation/device/clientLocale";
import { readSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { voiceInputLocaleName } from "../../../l10n/voiceInputLocaleName";
import { Divider } from "../../../ui/controls/Divider";
import { SettingsRow } from "../../../ui/controls/settings/SettingsRow";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import styles from "./Choices.module.css";

const longestRecent = 3;

export interface ChosenLanguage {
  /** In the language of the app. */
  readonly name: string;
  readonly code: string;
}

/** Lets the user choose a language. Those chosen before come first. */
export async function showLanguagePicker(title: string): Promise<ChosenLanguage | undefined> {
  const code = await showAppSheet<string>(<LanguagePicker />, { title, heightFactor: 0.6 });
  // Closed without a choice: the recent languages stay as they are.
  if (code === undefined) return undefined;
  const recent = readSetting("recentLocale");
  // New codes go to the end and the oldest drop off the front: de, fr, it plus es becomes fr, it,
  // es. A code already in the list keeps its place.
  if (!recent.includes(code)) void writeSetting("recentLocale", [...recent, code].slice(-longestRecent));
  return { name: voiceInputLocaleName(code) ?? text("unknown"), code };
}

function LanguagePicker() {
  const texts = useTexts();
  const sheet = usePage();
  // The setting holds the newest last, so it is turned round for display. toReversed makes a copy
  // and leaves the stored array alone.
  const recent = readSetting("recentLocale").toReversed();
  // A recent language also stands in the full list below. The two lists are separate arrays, so
  // their equal keys don't clash.
  const row = (code: string) => (
    <SettingsRow
      key={code}
      title={clientLocales[code] ?? texts("unknown")}
      detail={voiceInputLocaleName(code) ?? texts("unknown")}
      trailing={null}
      onTap={() => sheet.close(code)}
    />
  );
  return (
    <div className={styles.choices}>
      {recent.length > 0 && (
        <>
          {recent.map(row)}
          <Divider />
        </>
      )}
      {Object.keys(clientLocales).map(row)}
    </div>
  );
}
