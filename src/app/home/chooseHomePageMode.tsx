/*
 * Asks for the home page mode in a sheet and saves the answer. The sheet keeps the selection to
 * itself until the confirm button closes it with that value, which becomes the result that
 * `chooseHomePageMode` awaits.
 */
import { useState } from "react";
import { type HomePageMode, homePageModes, readHomePageMode, saveHomePageMode } from "../../data/homePageMode";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { Tappable } from "../../ui/touch/Tappable";
import styles from "./chooseHomePageMode.module.css";

/**
 * Needs an entry for each of `homePageModes`, since the sheet looks up the label and the cover by
 * mode.
 */
const cards = {
  complete: { label: "homepageAdvanced", cover: "v5/line/home_mode_complete_cover" },
  simple: { label: "homepageSimplified", cover: "v5/line/home_mode_simple_cover" },
} as const;

/** Lets the user choose how much the home page shows. The choice counts only when they confirm it. */
export async function chooseHomePageMode(): Promise<void> {
  // This runs outside a component, where the `useTexts` hook can't be called, so the title comes
  // from the plain `text` function.
  const mode = await showAppSheet<HomePageMode>(<HomeModeSheet />, { title: appText("homepageMode") });
  // Without a chosen mode nothing is saved and the earlier one stays.
  if (mode) await saveHomePageMode(mode);
}

function HomeModeSheet() {
  const text = useTexts();
  const sheet = usePage();
  // The function itself is passed, so React reads the saved mode only for the first render and the
  // sheet starts with the current choice.
  const [selected, select] = useState(readHomePageMode);
  return (
    <div className={styles.sheet}>
      <div className={styles.cards} role="radiogroup" aria-label={text("homepageMode")}>
        {homePageModes.map((mode) => (
          <Tappable
            key={mode}
            role="radio"
            aria-checked={mode === selected}
            className={`${styles.card} ${mode === selected ? styles.selected : ""}`}
            onTap={() => select(mode)}
          >
            <Icon name={cards[mode].cover} size={72} />
            <span className={styles.name}>{text(cards[mode].label)}</span>
            <Icon name={mode === selected ? "v5/line/checked_brand" : "v3/fill/unchecked"} size={20} />
          </Tappable>
        ))}
      </div>
      <AppPillButton label={text("confirm")} size="large" width="100%" onTap={() => sheet.close(selected)} />
    </div>
  );
}
