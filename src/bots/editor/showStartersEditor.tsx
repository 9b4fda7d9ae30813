/*
 * Edits three opening questions and the switch that turns them on. Local state holds what the
 * fields show, and each keystroke or switch also goes into the view model, so closing the sheet
 * needs no saving step. The questions from when the sheet opened stay as the reference that
 * decides which records are kept and which are new.
 */
import { useRef, useState } from "react";
import type { BotExample } from "../../data/records/botParts";
import { deepEquals } from "../../foundation/deepEquals";
import { useTexts } from "../../l10n/useTexts";
import { Switch } from "../../ui/controls/Switch";
import { TextField } from "../../ui/controls/TextField";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import styles from "./showStartersEditor.module.css";

/** Lets the user write what people could ask the bot first. The form takes it over however the sheet is closed. */
export function showStartersEditor(editor: CreateBotViewModel): void {
  void showAppSheet(<ConversationStartersEditor editor={editor} />, { showClose: false });
}

/**
 * A bot with one question gets two empty fields after it; one with six shows its first three.
 */
const places = [0, 1, 2];

function ConversationStartersEditor({ editor }: { editor: CreateBotViewModel }) {
  const texts = useTexts();
  const sheet = usePage();
  const fields = useRef<HTMLDivElement>(null);
  // useState without its setter keeps the form as it was at the first draw. Read anew each time,
  // the reference would move along with every edit made below.
  const { exampleList: former = [], enableExample = true } = useState(editor.form)[0];
  const formerTexts = places.map((place) => former[place]?.content ?? "");
  const [isOn, setOn] = useState(enableExample);
  const [written, setWritten] = useState<readonly string[]>(formerTexts);

  /** The questions stay as they were when the user only looks at them or switches them off. */
  function change(isOn: boolean, written: readonly string[]) {
    // The parameters hide the state of the same names on purpose: the setters take effect only at
    // the next draw, so the rest must use the new values.
    setOn(isOn);
    setWritten(written);
    const isWritten = isOn && !deepEquals(written, formerTexts);
    // An unchanged text keeps its former record, a changed one gets a new record. With A and B
    // before and "", B, C now, the filter drops the emptied first place and leaves the old B and a
    // new C.
    const examples = written.map((content, place) => (content === formerTexts[place] ? former[place] : { content }));
    const exampleList = isWritten ? examples.filter((example) => example?.content) : former;
    editor.edit({ enableExample: isOn, exampleList: exampleList as readonly BotExample[] });
  }
  function goOn(place: number) {
    // From the last field, place 2, index 3 finds nothing and the sheet closes. This relies on the
    // text fields being the only inputs inside the div.
    const next = fields.current?.querySelectorAll("input")[place + 1];
    if (next) next.focus();
    else sheet.close();
  }
  return (
    <div ref={fields} className={styles.editor}>
      <div className={styles.title}>
        <h2>{texts("suggestedReply")}</h2>
        <Switch on={isOn} onChange={(on) => change(on, written)} ariaLabel={texts("suggestedReply")} />
      </div>
      <p className={styles.explanation}>{texts("botSuggestionsExplanation")}</p>
      {places.map((place) => (
        <TextField
          key={place}
          value={written[place]!}
          onChange={(typed) => change(isOn, written.with(place, typed))}
          onSubmit={() => goOn(place)}
          placeholder={texts("enterSuggestedReply")}
          aria-label={`${texts("enterSuggestedReply")} ${place + 1}`}
          enterKeyHint={place < 2 ? "next" : "done"}
          disabled={!isOn}
        />
      ))}
    </div>
  );
}
