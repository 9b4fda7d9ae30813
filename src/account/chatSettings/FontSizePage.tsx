/*
 * Offers the font sizes below a sample conversation that is drawn in the chosen size. Sample and
 * choice read the same stored setting, so a tap on a size shows its effect in the sample.
 */
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { Icon } from "../../ui/theme/Icon";
import { ChoiceCard } from "./ChoiceCard";
import { fontSizes } from "./chatChoices";
import settings from "./chatSettings.module.css";
import styles from "./FontSizePage.module.css";

/** The size of the texts in conversations, with a sample of one. */
export default function FontSizePage() {
  const text = useTexts();
  // For "large" the sample gets the attribute `data-large`. For "normal" the expression gives
  // undefined rather than false, since React would write false out as "false" and a style that
  // tests for the attribute alone would still match.
  const fontSize = useSetting("chatFontSize");
  return (
    <AppPageFrame top={<TopBar title={text("chatFontSize")} />}>
      <CardColumn>
        <div className={styles.preview} data-large={fontSize === "large" || undefined}>
          <p className={styles.question}>{text("botPrologueExample")}</p>
          <p className={styles.assistant}>
            <Icon name="v3/logo/tessor_new" size={24} />
            Tessor
          </p>
          <p>{text("botReplyExample")}</p>
        </div>
        <p className={settings.explanation}>{text("chatFontSizeExplanation")}</p>
        <ChoiceCard
          title={text("chatFontSize")}
          choices={fontSizes}
          chosen={fontSize}
          onChoose={(size) => writeSetting("chatFontSize", size)}
        />
      </CardColumn>
    </AppPageFrame>
  );
}
