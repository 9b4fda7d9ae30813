/*
 * Lets the user set when unused browser tabs close and clear what browsing has left. The stored
 * period decides the layout: with "never" the switch is off and the card of periods is absent. The
 * switch and the period rows share one handler, which stores the choice and has the tab manager
 * apply it at once. Clearing asks first, and a toast then tells how it ended.
 */
import { services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { showToast } from "../../ui/overlay/showToast";
import { type AutoClosePeriod, autoClosePeriods, periodOf } from "./autoClose";

/**
 * "never" has no row, since the switch above stands for it.
 */
const choices: readonly (readonly [AutoClosePeriod, PlainMessageKey])[] = [
  ["oneDay", "clearTabsAfterDay"],
  ["oneWeek", "clearTabsAfterWeek"],
  ["oneMonth", "clearTabsAfterMonth"],
];

/** When unused tabs close, and the way to forget all that browsing has left. */
export default function BrowserSettingsPage() {
  const text = useTexts();
  const period = periodOf(useSetting("autoClearTabs"));

  function choose(chosen: AutoClosePeriod) {
    // Tapping the row that is already chosen neither reports a switch nor looks for tabs to close.
    if (chosen === period) return;
    const [from, to] = [autoClosePeriods[period].event, autoClosePeriods[chosen].event];
    services.eventTracker.reportEvent("settings_browser_auto_close_tabs_switch", { from, to });
    void writeSetting("autoClearTabs", chosen);
    // Comes after the write, since the cutoff follows the setting and is worked out as soon as
    // this is called. Going from a week to a day closes a tab unused for two days right here,
    // unless an open page holds it.
    void services.browserTabs.clearOutdatedTabs();
  }
  async function clear() {
    const answer = showConfirmDialog({
      title: text("clearBrowserDataConfirm"),
      content: text("clearBrowserDataExplanation"),
      confirmText: text("commonDelete"),
    });
    if (!(await answer)) return;
    // False means that at least one step failed, not that nothing was cleared: the others have
    // run, and closing the tabs is tried as well.
    const isCleared = await services.browserTabs.clearBrowsingHistory();
    services.eventTracker.reportEvent("settings_browser_clear_data_click");
    if (isCleared) showToast(text("browserDataCleared"), { type: "success" });
    else showToast(text("browserDataNotCleared"), { type: "error" });
  }
  return (
    <AppPageFrame top={<TopBar title={text("browserSettings")} />}>
      <CardColumn>
        <SettingsCard>
          <SettingsRow
            title={text("autoClearTabs")}
            on={period !== "never"}
            onChange={(on) => choose(on ? "oneDay" : "never")}
          />
        </SettingsCard>
        {period !== "never" && (
          <SettingsCard choiceOf={text("autoClearTabs")}>
            {choices.map(([each, label]) => (
              <ChoiceRow key={each} title={text(label)} chosen={each === period} onTap={() => choose(each)} />
            ))}
          </SettingsCard>
        )}
        <SettingsCard>
          <SettingsRow title={text("clearBrowserData")} danger trailing={null} throttle={1000} onTap={clear} />
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
