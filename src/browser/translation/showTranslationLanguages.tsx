/*
 * Opens a sheet with two columns, one for the language to translate from and one for the language
 * to translate into. A tap on a row goes through choose, which closes the sheet, then reports the
 * change and hands it to the page's PageTranslation. The sheet itself stores nothing.
 */
import { useState } from "react";
import { clientLocales } from "../../foundation/device/clientLocale";
import { useTexts } from "../../l10n/useTexts";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import styles from "./showTranslationLanguages.module.css";
import { sourceLanguage, targetLanguage } from "./translationLanguages";
import { translationOf } from "./translationOf";

/** Both languages side by side. A choice closes them. */
export function showTranslationLanguages(browser: BrowserViewModel): void {
  void showAppSheet(<TranslationLanguages browser={browser} />, { heightFactor: 0.6 });
}

function TranslationLanguages({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  const sheet = usePage();
  // Read once, when the sheet is first drawn. The ticked rows and the "from" of the report
  // therefore keep to the languages that were set at that moment, even after changeLanguage has
  // begun.
  const [chosen] = useState(() => ({ originLanguage: sourceLanguage(), targetLanguage: targetLanguage() }));
  // The keys name the setting to change, the values the word used in the event's name.
  const events = { originLanguage: "source", targetLanguage: "target" } as const;

  function choose(which: keyof typeof events, language: string) {
    sheet.close();
    const before = chosen[which];
    // The language that is already set closes the sheet too, but causes neither a report nor a new
    // translation.
    if (language === before) return;
    // Going from "auto" to "es_419" in the first column gives
    // browser_translation_menu_source_locale_switch with these two codes.
    const event = `browser_translation_menu_${events[which]}_locale_switch`;
    browser.reporter.report(event, { from: before, to: language });
    void translationOf(browser).changeLanguage(which, language);
  }
  // Pairs of code and name. The source column gets "auto" in front of them, while the target has
  // to be a definite language.
  const languages = Object.entries(clientLocales);
  return (
    <div className={styles.columns}>
      <LanguageColumn
        title={text("sourceLanguage")}
        languages={[["auto", text("autoLabel")], ...languages]}
        chosen={chosen.originLanguage}
        onChoose={(language) => choose("originLanguage", language)}
      />
      <LanguageColumn
        title={text("targetLanguage")}
        languages={languages}
        chosen={chosen.targetLanguage}
        onChoose={(language) => choose("targetLanguage", language)}
      />
    </div>
  );
}

interface LanguageColumnProps {
  title: string;
  /**
   * The code serves as the row's key, so it must not occur twice in a list.
   */
  languages: readonly (readonly [code: string, name: string])[];
  /**
   * A code and not a name. If no row has it, none is ticked.
   */
  chosen: string;
  onChoose: (language: string) => void;
}

function LanguageColumn({ title, languages, chosen, onChoose }: LanguageColumnProps) {
  return (
    <section className={styles.column}>
      <h2 className={styles.title}>{title}</h2>
      <KeyedList
        items={languages}
        keyOf={([code]) => code}
        startsAtKey={chosen}
        className={styles.list}
        ariaLabel={title}
      >
        {([code, name]) => <ChoiceRow title={name} chosen={code === chosen} onTap={() => onChoose(code)} />}
      </KeyedList>
    </section>
  );
}
