/*
 * Lists what the translator can do and leads on to it with one button. That button replaces this
 * page instead of opening another above it, so going back from the translator doesn't return to
 * the introduction.
 */
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { pages } from "../../ui/pages/pages";
import { Icon } from "../../ui/theme/Icon";
import styles from "./TranslatorIntroPage.module.css";

/**
 * Each row holds an icon, the key of a title and the key of a description. The icon is also the
 * React key of its section, so no two rows may share one. The constant assertion keeps the exact
 * names for the type checks.
 */
const strengths = [
  ["v3/line/talk", "translateAsYouTalk", "translateAsYouTalkDescription"],
  ["v3/line/situation", "accurateAndSmart", "accurateAndSmartDescription"],
  ["v3/line/voice_translation", "languagesAutoDetected", "languagesAutoDetectedDescription"],
] as const;

/** Introduces the translator at the first visit. The translator then replaces this page. */
export default function TranslatorIntroPage() {
  const text = useTexts();
  return (
    <AppPageFrame>
      <div className={styles.column}>
        <h1 className={styles.title}>{text("interpreting")}</h1>
        {strengths.map(([icon, title, description]) => (
          <section key={icon} className={styles.strength}>
            <Icon name={icon} size={32} />
            <div>
              <h2 className={styles.name}>{text(title)}</h2>
              <p className={styles.description}>{text(description)}</p>
            </div>
          </section>
        ))}
        <div className={styles.button}>
          <AppPillButton
            size="large"
            width="100%"
            label={text("continueButton")}
            onTap={() => pages.replace("/voice_translate")}
          />
        </div>
      </div>
    </AppPageFrame>
  );
}
