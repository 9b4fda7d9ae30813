/*
 * Offers two flags as lists of choices whose selection overrides the remote configuration. A
 * choice is stored as its position in the list, and undefined means that no override is set.
 * Selector and setting share the value through useSetting, so the mark moves once the setting has
 * changed.
 */
import { homePageModes } from "../../data/homePageMode";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { showToast } from "../../ui/overlay/showToast";

/** Lets developers set flags by hand. */
export default function RemoteFlagSwitchPage() {
  // Since positions are stored, reordering these values or homePageModes changes what an already
  // stored override means.
  return (
    <AppPageFrame top={<TopBar />}>
      <CardColumn>
        <FlagOverrideSelector
          title="Home Page Show Keyboard Flag"
          flag="testFlavorHomePageShowKeyboardFlag"
          values={["normal", "showKeyboard"]}
        />
        <FlagOverrideSelector title="Home page mode" flag="testHomePageMode" values={homePageModes} />
      </CardColumn>
    </AppPageFrame>
  );
}

interface FlagOverrideSelectorProps {
  title: string;
  /**
   * Limited to these two names because the selector writes a number or undefined into the setting.
   */
  flag: "testFlavorHomePageShowKeyboardFlag" | "testHomePageMode";
  /** The setting stores the value's index in this list. */
  values: readonly string[];
}

function FlagOverrideSelector({ title, flag, values }: FlagOverrideSelectorProps) {
  const current = useSetting(flag);

  function choose(value: number | undefined) {
    // Tapping the chosen row neither writes nor shows a toast.
    if (value === current) return;
    void writeSetting(flag, value);
    // Compared with undefined because 0 is a valid choice. For the keyboard flag, 1 gives
    // "showKeyboard" and 0 gives "normal".
    showToast(`Set ${title} to ${value === undefined ? "synchronize remote config" : values[value]}`);
  }
  return (
    <>
      <SectionHeading text={title} />
      <SettingsCard choiceOf={title}>
        {values.map((name, value) => (
          <ChoiceRow key={name} title={name} chosen={value === current} onTap={() => choose(value)} />
        ))}
        <ChoiceRow title="Sync remote config" chosen={current === undefined} onTap={() => choose(undefined)} />
      </SettingsCard>
    </>
  );
}
