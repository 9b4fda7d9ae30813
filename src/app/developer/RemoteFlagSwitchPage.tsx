import { homePageModes } from "../../data/homePageMode";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SectionHeading } from "../../ui/controls/settings/SectionHeading";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { showToast } from "../../ui/overlay/showToast";

const title = "Home page mode";

/** Pins what otherwise comes from outside: the mode with which a new installation's home page begins. */
export default function RemoteFlagSwitchPage() {
  const current = useSetting("testHomePageMode");

  function choose(mode: number | undefined) {
    if (mode === current) return;
    void writeSetting("testHomePageMode", mode);
    showToast(`Set ${title} to ${mode === undefined ? "synchronize remote config" : homePageModes[mode]}`);
  }
  return (
    <AppPageFrame top={<TopBar />}>
      <CardColumn>
        <SectionHeading text={title} />
        <SettingsCard choiceOf={title}>
          {homePageModes.map((name, mode) => (
            <ChoiceRow key={name} title={name} chosen={mode === current} onTap={() => choose(mode)} />
          ))}
          <ChoiceRow title="Sync remote config" chosen={current === undefined} onTap={() => choose(undefined)} />
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
