/*
 * Puts a horizontal choice of styles above a grid of numbered pictures, where the numbers serve as
 * item, key, text and source of the colour. A style can be picked in the strip or in a sheet; both
 * ways end in the same state, which feeds the page title and the strip's start key. The sheet is
 * used as a promise: a tapped row closes it with its number, and the waiting caller stores the
 * result.
 */
import { useState } from "react";
import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { KeyedGrid } from "../../../src/ui/controls/lists/KeyedGrid";
import { KeyedList } from "../../../src/ui/controls/lists/KeyedList";
import { KeyedStrip } from "../../../src/ui/controls/lists/KeyedStrip";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { TopBar } from "../../../src/ui/controls/page/TopBar";
import { ChoiceRow } from "../../../src/ui/controls/settings/ChoiceRow";
import { TapOpacity } from "../../../src/ui/controls/TapOpacity";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import { usePage } from "../../../src/ui/pages/usePage";
import styles from "./Grids.module.css";

/**
 * The upper bound is left out: makePictures(0, 1000) gives 0 to 999.
 */
const makePictures = (from: number, to: number) => Array.from({ length: to - from }, (_, offset) => from + offset);
const styleNames = makePictures(0, 1000);
/**
 * Adding 3600, ten full turns, leaves the hue as it is but keeps the remainder from going negative
 * for the first pictures below zero: id 1 gives 47, and id -1 gives 3553 % 360 = 313.
 */
const colorOf = (id: number) => `hsl(${(id * 47 + 3600) % 360} 60% 65%)`;

/** A list in a sheet that is as high as its content, or as the screen. */
async function chooseStyle(ids: readonly number[], chosen: number): Promise<number> {
  const answer = await showAppSheet<number>(<StyleList ids={ids} chosen={chosen} />, { title: "Styles" });
  // A sheet that closes without an answer keeps the current style. The test is for a nullish value
  // because 0 is a real style.
  return answer ?? chosen;
}

/**
 * The start key must be built the same way as keyOf builds keys, hence String in both places. With
 * the short list and style 500, no row matches and none is marked as chosen.
 */
function StyleList({ ids, chosen }: { ids: readonly number[]; chosen: number }) {
  const sheet = usePage();
  return (
    <KeyedList items={ids} keyOf={String} startsAtKey={String(chosen)} ariaLabel="All styles">
      {(id) => <ChoiceRow title={`Style ${id}`} chosen={id === chosen} onTap={() => sheet.close(id)} />}
    </KeyedList>
  );
}

/** A thousand pictures in a grid, and a thousand styles in a strip. */
export function Grids() {
  // Newer puts pictures[0] - 1 in front, so the first item must stay the lowest number for keys to
  // remain unique: 0 is followed by -1, then -2.
  const [pictures, setPictures] = useState(() => makePictures(0, 1000));
  const [columns, setColumns] = useState(3);
  const [style, setStyle] = useState(500);
  return (
    <AppPageFrame top={<TopBar title={`Style ${style}`} />}>
      <KeyedStrip
        items={styleNames}
        keyOf={String}
        startsAtKey={String(style)}
        className={styles.strip}
        ariaLabel="Styles"
      >
        {(id) => (
          <TapOpacity className={styles.style} style={{ background: colorOf(id) }} onTap={() => setStyle(id)}>
            Style {id}
          </TapOpacity>
        )}
      </KeyedStrip>
      <div className={styles.buttons}>
        <AppPillButton size="small" label="Newer" onTap={() => setPictures([pictures[0]! - 1, ...pictures])} />
        <AppPillButton size="small" label="All styles" onTap={() => chooseStyle(styleNames, style).then(setStyle)} />
        <AppPillButton size="small" label="A few" onTap={() => chooseStyle([1, 2, 3], style).then(setStyle)} />
        <AppPillButton size="small" label="Columns" onTap={() => setColumns(columns === 3 ? 2 : 3)} />
      </div>
      <KeyedGrid items={pictures} keyOf={String} columns={columns} className={styles.grid} ariaLabel="Pictures">
        {(id) => (
          <div className={styles.picture} style={{ background: colorOf(id) }}>
            {id}
          </div>
        )}
      </KeyedGrid>
    </AppPageFrame>
  );
}
