/*
 * Draws the panel from which a page is translated or turned back to its original text. Its state
 * comes from the browser's PageTranslation, the two languages from the settings. The chips and the
 * arrow lead to the language sheet, the settings icon to the settings sheet, and the pill buttons
 * hide the bar before they start their work.
 */
import { clientLocales } from "../../foundation/device/clientLocale";
import { TabPageTranslationStatus } from "../../foundation/enumerations";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { showTranslationLanguages } from "./showTranslationLanguages";
import { showTranslationSettings } from "./showTranslationSettings";
import styles from "./TranslationBar.module.css";
import { sourceLanguage, targetLanguage } from "./translationLanguages";
import { translationOf } from "./translationOf";

/** From which language the page is translated, into which, and the button for it. */
export function TranslationBar({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  const translation = translationOf(browser);
  // The languages are settings and not fields of the translation, so they are read anew whenever
  // the selector runs.
  const { isBarOpen, isOn, hasStopped, source, target } = useNotifier(translation, (translation) => ({
    isBarOpen: translation.isBarOpen,
    isOn: translation.status === TabPageTranslationStatus.enabled,
    hasStopped: translation.hasStopped,
    source: sourceLanguage(),
    target: targetLanguage(),
  }));
  // Stands below the hooks, since React needs the same hooks in the same order on each render.
  if (!isBarOpen) return null;
  const choose = () => showTranslationLanguages(browser);
  // Hides the bar first and doesn't wait for the action, so a slow translation can't keep the bar
  // open.
  function close(action: () => unknown) {
    translation.showBar(false);
    void action();
  }
  // Both flags decide the buttons: a page that isn't on gets the translate button alone, one that
  // is on gets the other alone, and one that is on but has stopped gets both, with the original
  // text as the secondary choice. A source without a name in clientLocales reads as automatic,
  // while an unnamed target shows its bare code.
  return (
    <section className={styles.bar} aria-label={text("webTranslation")}>
      <header className={styles.header}>
        <h2 className={styles.title}>{text("webTranslation")}</h2>
        <SizedAssetIcon
          name="v5/line/settings"
          ariaLabel={text("settings")}
          iconSize={18}
          onTap={() => showTranslationSettings(translation)}
        />
        <SizedAssetIcon
          name="v3/line/close"
          ariaLabel={text("commonClose")}
          iconSize={16}
          onTap={() => translation.showBar(false)}
        />
      </header>
      <div className={styles.languages}>
        <LanguageChip name={clientLocales[source] ?? text("autoLabel")} onTap={choose} />
        <SizedAssetIcon
          name="v5/line/arrow_right"
          ariaLabel={text("language")}
          iconSize={20}
          boxSize={20}
          onTap={choose}
        />
        <LanguageChip name={clientLocales[target] ?? target} onTap={choose} />
      </div>
      {(!isOn || hasStopped) && (
        <AppPillButton label={text("translateButton")} onTap={() => close(() => translation.translate())} />
      )}
      {isOn && (
        <AppPillButton
          label={text("showOriginalText")}
          type={hasStopped ? "secondary" : "black"}
          onTap={() => close(() => translation.showOriginal())}
        />
      )}
    </section>
  );
}

function LanguageChip({ name, onTap }: { name: string; onTap: () => void }) {
  return (
    <TapOpacity className={styles.chip} onTap={onTap}>
      <span className={styles.name}>{name}</span>
      <Icon name="v3/line/arrow_down" size={12} />
    </TapOpacity>
  );
}
