/*
 * Opens two sheets from buttons, one with a long keyed list and one with a slider and a text area,
 * and shows a feature tip beside them. The same notes fill the list and, in part, the text area.
 */
import { useState } from "react";
import { KeyedList } from "../../../src/ui/controls/lists/KeyedList";
import { Slider } from "../../../src/ui/controls/Slider";
import { FeatureTipPopover } from "../../../src/ui/overlay/FeatureTipPopover";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import { Button, SamplePage } from "./samplePages";
import styles from "./samplePages.module.css";

/**
 * The texts "Note 0" to "Note 999" differ by their number, so each can be its own key in the list.
 */
const notes = Array.from({ length: 1000 }, (_, id) => `Note ${id}`);

function openList() {
  const list = (
    <KeyedList items={notes} keyOf={(note) => note}>
      {(note) => <p>{note}</p>}
    </KeyedList>
  );
  showAppSheet(list, { title: "Notes" });
}

/** Sheets with what scrolls or follows a finger by itself. */
export function SheetsPage() {
  return (
    <SamplePage title="Sheets">
      <Button label="Long list" onTap={openList} />
      <Button label="Fields" onTap={() => showAppSheet(<Fields />, { title: "Fields" })} />
      <FeatureTipPopover show tip="Try this" onTap={() => {}}>
        <div className={styles.card}>New</div>
      </FeatureTipPopover>
    </SamplePage>
  );
}

function Fields() {
  // The slider is controlled by this state, which starts at 0.2 whenever the sheet is mounted
  // anew. The text area keeps its own text: `defaultValue` gives it the first 40 notes, one to a
  // line, just at the start.
  const [strength, setStrength] = useState(0.2);
  return (
    <div className={styles.sheet}>
      <Slider value={strength} onChange={setStrength} ariaLabel="Strength" />
      <textarea aria-label="Text" className={styles.card} rows={4} defaultValue={notes.slice(0, 40).join("\n")} />
    </div>
  );
}
