/*
 * Shows the scroll modes as a single card of choices with an explanation below. The stored setting
 * is the only state: `ChoiceCard` marks the row whose value equals it, and a tap writes the new
 * value straight back, so there is nothing to save or undo on leaving.
 */
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceCard } from "./ChoiceCard";
import { scrollModes } from "./chatChoices";
import styles from "./chatSettings.module.css";

/** How a conversation scrolls when a question is sent. The same for all accounts of the device. */
export default function ChatScrollSettingPage() {
  const text = useTexts();
  return (
    <AppPageFrame top={<TopBar title={text("autoScroll")} />}>
      <CardColumn>
        <ChoiceCard
          title={text("autoScroll")}
          choices={scrollModes}
          chosen={useSetting("chatScrollSetting")}
          onChoose={(mode) => writeSetting("chatScrollSetting", mode)}
        />
        <p className={styles.explanation}>{text("autoScrollExplanation")}</p>
      </CardColumn>
    </AppPageFrame>
  );
}
