/*
 * Shows a sheet in which the two lines that close a film can be swapped for the next ready pair,
 * written by hand or taken away. `EndingSheet` keeps the shown ending and the draft apart: while a
 * draft exists the form for writing replaces the view, and only its button moves the draft into
 * the ending. Applying closes the sheet with the ending and a type that tells where it came from.
 * Removing acts on the film through `onRemove` immediately, whereas other changes reach the caller
 * only through that result.
 */
import { useState } from "react";
import { deepEquals } from "../../../foundation/deepEquals";
import { services } from "../../../foundation/services";
import { text as currentText, type PlainMessageKey } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { AppPillButton } from "../../../ui/controls/AppPillButton";
import { GrowingTextField } from "../../../ui/controls/GrowingTextField";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { useBackHandler, usePage } from "../../../ui/pages/usePage";
import { Icon } from "../../../ui/theme/Icon";
import { endingPresets } from "./endingPresets";
import type { Ending } from "./MakeItMoreVideoProject";
import styles from "./showEndingSheet.module.css";

export interface ChosenEnding {
  /** Undefined removes the film's ending. */
  readonly ending: Ending | undefined;
  readonly type: "none" | "edit" | "random";
}

/** Lets the user choose the film's last words or write them. `remove` takes the film's ending away at once. */
export function showEndingSheet(ending: Ending | undefined, remove: () => void): Promise<ChosenEnding | undefined> {
  return showAppSheet<ChosenEnding>(<EndingSheet current={ending} onRemove={remove} />, {
    title: currentText("editEnding"),
  });
}

/**
 * A pair of empty lines stands for "no ending" within the sheet, so the state always holds a pair.
 * `apply` turns it back into undefined for the caller.
 */
const none: Ending = ["", ""];
const report = (event: string) => services.eventTracker.reportEvent(event);
/**
 * Translates at the time of the call, so `index` must lie within `endingPresets`.
 */
const presetAt = (index: number): Ending => {
  const [you, answer] = endingPresets[index]!;
  return [currentText(you), currentText(answer)];
};
/**
 * Compares the translated words, not keys, and gives -1 when nothing matches. A ready ending that
 * was kept in another language therefore counts as the user's own.
 */
const presetOf = (ending: Ending | undefined) =>
  endingPresets.findIndex((_, index) => deepEquals(presetAt(index), ending));

function EndingSheet({ current, onRemove }: { current: Ending | undefined; onRemove: () => void }) {
  const text = useTexts();
  const sheet = usePage();
  /** The index of the ready ending that was shown last. The next one follows it. */
  const [preset, setPreset] = useState(() => Math.max(0, presetOf(current)));
  // Without a current ending the sheet offers the first ready one, which isn't the film's until
  // it's applied.
  const [ending, setEnding] = useState(current ?? presetAt(0));
  // Words that match no ready ending must have been written by the user. This decides between
  // "edit" and "random" if they are applied unchanged.
  const [isOwn, setOwn] = useState(() => current !== undefined && presetOf(current) < 0);
  /** The ending that the user is writing. */
  const [draft, setDraft] = useState<Ending>();
  // Going back while writing drops the draft and returns true, so that the sheet itself stays.
  // `draft` is still the value of this render here, even after `setDraft`.
  useBackHandler(() => {
    setDraft(undefined);
    return draft !== undefined;
  });

  // The first line is enough to tell: `keepDraft` gets no blank lines, because the button is
  // disabled until both fields have words.
  const isEmpty = ending[0] === "";
  const showNext = () => {
    report("mim_ending_random_click");
    // Wraps around at the end: with 3 endings, index 2 is followed by (2 + 1) % 3 = 0. The user's
    // own words start from index 0, so the next one is 1.
    const next = (preset + 1) % endingPresets.length;
    setPreset(next);
    setEnding(presetAt(next));
    setOwn(false);
  };
  const write = () => {
    report("mim_ending_edit_click");
    setDraft(ending);
  };
  const remove = () => {
    report("mim_ending_delete_click");
    onRemove();
    setEnding(none);
  };
  const keepDraft = ([you, answer]: Ending) => {
    setEnding([you.trim(), answer.trim()]);
    setOwn(true);
    setDraft(undefined);
  };
  const apply = () => {
    const chosen: ChosenEnding = isEmpty
      ? { ending: undefined, type: "none" }
      : { ending, type: isOwn ? "edit" : "random" };
    sheet.close(chosen);
  };

  // An array is truthy even when both its lines are empty, so writing also works after the ending
  // was removed. The hooks stand above this early return because React needs them in the same
  // order on each render.
  if (draft) {
    const [you, answer] = draft;
    return (
      <div className={styles.sheet}>
        <Field
          label={text("endingYou")}
          hint="endingYouHint"
          value={you}
          autoFocus
          onChange={(typed) => setDraft([typed, answer])}
        />
        <Field label="GPT" hint="endingAnswerHint" value={answer} onChange={(typed) => setDraft([you, typed])} />
        <AppPillButton
          label={text("done")}
          size="large"
          width="100%"
          disabled={!you.trim() || !answer.trim()}
          onTap={() => keepDraft(draft)}
        />
      </div>
    );
  }
  return (
    <div className={styles.sheet}>
      {isEmpty ? (
        <div className={styles.empty}>
          <h3>{text("noEnding")}</h3>
          <p>{text("endingInvite")}</p>
        </div>
      ) : (
        <div className={styles.chat}>
          <Line who="you" name={text("endingYou")} words={ending[0]} />
          <Line who="answer" name="GPT" words={ending[1]} />
        </div>
      )}
      <div className={styles.tools}>
        <SizedAssetIcon
          name="v3/line/delete"
          ariaLabel={text("deleteButton")}
          boxSize={44}
          className={styles.remove}
          onTap={isEmpty ? undefined : remove}
        />
        <SizedAssetIcon name="v3/line/refresh" ariaLabel={text("anotherEnding")} boxSize={44} onTap={showNext} />
        <SizedAssetIcon name="v3/line/text_edit" ariaLabel={text("edit")} boxSize={44} onTap={write} />
      </div>
      <AppPillButton label={text("apply")} size="large" width="100%" onTap={apply} />
    </div>
  );
}

function Line({ who, name, words }: { who: "you" | "answer"; name: string; words: string }) {
  return (
    <div>
      <Speaker who={who} name={name} />
      <p dir="auto">{words}</p>
    </div>
  );
}

function Speaker({ who, name }: { who: "you" | "answer"; name: string }) {
  return (
    <span className={styles.speaker}>
      <Icon name={who === "you" ? "v3/fill/default_avatar" : "v3/logo/tessor"} size={20} />
      {name}
    </span>
  );
}

interface FieldProps {
  label: string;
  hint: PlainMessageKey;
  value: string;
  autoFocus?: boolean;
  onChange: (typed: string) => void;
}

/**
 * The hint's key also picks the speaker's icon. The button that clears the field appears only
 * while there is something to clear.
 */
function Field({ label, hint, value, autoFocus, onChange }: FieldProps) {
  const text = useTexts();
  return (
    <div className={styles.field}>
      <Speaker who={hint === "endingYouHint" ? "you" : "answer"} name={label} />
      <div className={styles.box}>
        <GrowingTextField
          value={value}
          aria-label={label}
          placeholder={text(hint)}
          autoFocus={autoFocus}
          minLines={2}
          maxLines={4}
          onChange={onChange}
        />
        {value && (
          <SizedAssetIcon
            name="v3/fill/close_circle"
            ariaLabel={text("clearInput")}
            boxSize={44}
            className={styles.clear}
            onTap={() => onChange("")}
          />
        )}
      </div>
    </div>
  );
}
