/*
 * Opens a sheet with two switches for page translation. They show the stored settings, while a
 * change goes through PageTranslation rather than straight to the storage.
 */
import { useSetting } from "../../foundation/storage/readSetting";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import type { PageTranslation } from "./PageTranslation";

export function showTranslationSettings(translation: PageTranslation): void {
  // The title is fetched outside a component, where hooks can't run, hence the plain text function
  // instead of useTexts.
  void showAppSheet(<TranslationSettings translation={translation} />, { title: textOf("webTranslation") });
}

/**
 * Holds no state of its own: a switch moves when its setting does.
 */
function TranslationSettings({ translation }: { translation: PageTranslation }) {
  const text = useTexts();
  return (
    <SettingsCard>
      <SettingsRow
        title={text("autoTranslate")}
        on={useSetting("autoTranslate")}
        onChange={(isOn) => translation.setAutomatic(isOn)}
      />
      <SettingsRow
        title={text("showUnderline")}
        on={useSetting("showUnderline")}
        onChange={(isOn) => translation.setUnderline(isOn)}
      />
    </SettingsCard>
  );
}
