/*
 * Offers the entries of `themeModes` as a single choice and stores the tapped one in the
 * `systemMode` setting. The page keeps no copy of the choice, so the mark follows the setting
 * through `useSetting`.
 */
import { services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import type { AppThemeMode } from "../../ui/theme/theme";
import { themeModeOf, themeModes } from "./themeModes";

export default function AppearancePage() {
  const text = useTexts();
  // A stored value that matches no mode yields the follow-system entry, so one row is marked in
  // any case.
  const current = themeModeOf(useSetting("systemMode"));

  function choose(mode: AppThemeMode, name: string) {
    if (mode === current.mode) return;
    // The event carries the names from `themeModes`, not the stored modes: going from the system's
    // scheme to the dark one sends "auto" and "dark".
    const change = { more_before: current.name, more_after: name };
    services.eventTracker.reportEvent("settings_appearance_switch_click", change);
    void writeSetting("systemMode", mode);
  }
  return (
    <AppPageFrame top={<TopBar title={text("colorScheme")} />}>
      <CardColumn>
        <SettingsCard choiceOf={text("colorScheme")}>
          {themeModes.map(({ mode, label, name }) => (
            <ChoiceRow key={mode} title={text(label)} chosen={mode === current.mode} onTap={() => choose(mode, name)} />
          ))}
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
