/*
 * Offers the languages of `clientLocales` as a single choice, with the current one marked. A tap
 * on another language is reported and then handed to `changeLanguage`, while a tap on the marked
 * one goes to `keepLanguage`. The page holds no state of its own: the mark moves when
 * `useAppLanguage` yields another key.
 */
import { clientLocales } from "../../foundation/device/clientLocale";
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { voiceInputLocaleName } from "../../l10n/voiceInputLocaleName";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { changeLanguage, keepLanguage, useAppLanguage } from "./appLanguage";

export default function AppLanguagePage() {
  const text = useTexts();
  const current = useAppLanguage();

  function choose(locale: string) {
    // Not a plain no-op: the texts of another language may still be loading after an earlier tap,
    // and `keepLanguage` makes that change give up. Nothing is reported, as the language stays.
    if (locale === current) return keepLanguage(locale);
    const change = { language_before: current, language_after: locale };
    services.eventTracker.reportEvent("settings_language_switch_click", change);
    return changeLanguage(locale);
  }
  return (
    <AppPageFrame top={<TopBar title={text("commonLanguage")} />}>
      <CardColumn>
        <SettingsCard choiceOf={text("commonLanguage")}>
          {Object.entries(clientLocales).map(([locale, name]) => (
            <ChoiceRow
              key={locale}
              title={name}
              detail={voiceInputLocaleName(locale)}
              chosen={locale === current}
              onTap={() => choose(locale)}
            />
          ))}
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
