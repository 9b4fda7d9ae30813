/*
 * Shows a sheet with two lists of the same languages, one for the source and one for the target,
 * under tabs that bear the chosen names. Taps go to the view model, which owns the pair. Its
 * changes come back through `useNotifier` and redraw the tabs and the marked rows. The sheet
 * itself keeps nothing but the open tab.
 */
import { useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { TabBar } from "../../ui/controls/TabBar";
import { Pager } from "../../ui/pager/Pager";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { type LanguageItem, translatorLanguages } from "./languages";
import styles from "./showLanguageSheet.module.css";
import type { VoiceTranslateViewModel } from "./VoiceTranslateViewModel";

/** Lets the user choose both languages. The sheet stays open after a choice. */
export function showLanguageSheet(model: VoiceTranslateViewModel): void {
  // The plain text function is used here, since hooks work only inside components.
  const label = textOf("selectLanguage");
  void showAppSheet(<LanguageSheet model={model} />, { heightFactor: 0.9, showClose: false, showHandle: true, label });
}

function LanguageSheet({ model }: { model: VoiceTranslateViewModel }) {
  const text = useTexts();
  // 0 is the source and 1 the target, in the order of both the labels and the pager's children.
  // The tab bar and the pager share this value, so a tap and a turn of the page keep them in step.
  const [tab, setTab] = useState(0);
  const { source, target } = useNotifier(model, ({ languages }) => languages);
  return (
    <div className={styles.sheet}>
      <div className={styles.tabs}>
        <TabBar labels={[source.name, target.name]} selected={tab} onSelect={setTab} />
        <SizedAssetIcon
          name="v3/line/arrow_cycle"
          iconSize={20}
          className={styles.swap}
          ariaLabel={text("swapLanguages")}
          onTap={() => model.swapLanguages()}
        />
      </div>
      <Pager page={tab} onTurn={setTab}>
        <LanguageListView
          key="source"
          label={text("sourceLanguage")}
          selected={source}
          onSelect={(language) => model.chooseLanguage("source", language)}
        />
        <LanguageListView
          key="target"
          label={text("targetLanguage")}
          selected={target}
          onSelect={(language) => model.chooseLanguage("target", language)}
        />
      </Pager>
    </div>
  );
}

interface LanguageListViewProps {
  label: string;
  selected: LanguageItem;
  onSelect: (language: LanguageItem) => void;
}

function LanguageListView({ label, selected, onSelect }: LanguageListViewProps) {
  const text = useTexts();
  // The list starts at the chosen language. A row is marked when its language is the very object
  // in `selected`, so the pair must hold items of `translatorLanguages` and not copies. `||
  // undefined` leaves the attribute out of the other rows, where `false` would be written as text.
  return (
    <KeyedList
      ariaLabel={label}
      className={styles.list}
      items={translatorLanguages}
      keyOf={({ code }) => code}
      startsAtKey={selected.code}
      startAlign="start"
    >
      {(language) => (
        <div className={styles.row} data-selected={language === selected || undefined}>
          <ChoiceRow
            title={language.name}
            detail={text(language.localizedName)}
            chosen={language === selected}
            onTap={() => onSelect(language)}
          />
        </div>
      )}
    </KeyedList>
  );
}
