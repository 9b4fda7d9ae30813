/*
 * Opens a confirm dialog with a text field in it and answers the typed title. The text is held
 * twice: in the field's own state for drawing, and in a variable of `askTitle` that outlives the
 * field and is read once the dialog has closed. A `ValueStream` links the typing to the confirm
 * button.
 */
import { useState } from "react";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ValueStream } from "../../platform/ValueStream";
import { TextField } from "../../ui/controls/TextField";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import styles from "./askTitle.module.css";

const longestTitle = 200;

/** Asks for another title and answers it as it was typed. A blank one, or the same, can't be confirmed. */
export async function askTitle(title: string): Promise<string | undefined> {
  let typed = title;
  // Starts false, as the field opens with the old title.
  const isNew = new ValueStream(false);
  const onChange = (latest: string) => {
    typed = latest;
    // Compares trimmed texts. For "Trip", typing " Trip " or only spaces keeps the button off,
    // while "Trip 2" turns it on.
    isNew.set(!["", title.trim()].includes(latest.trim()));
  };
  const isConfirmed = await showConfirmDialog({
    title: text("editTitle"),
    children: <TitleEditField title={title} onChange={onChange} />,
    confirmColor: "var(--colorBrandFill)",
    confirmEnabled: isNew,
  });
  return isConfirmed && typed;
}

interface TitleEditFieldProps {
  title: string;
  onChange: (typed: string) => void;
}

/**
 * Enter only takes the focus from the field and confirms nothing. Focus selects the whole title,
 * so typing replaces it.
 */
function TitleEditField({ title, onChange }: TitleEditFieldProps) {
  const text = useTexts();
  const [typed, setTyped] = useState(title);
  return (
    <TextField
      className={styles.field}
      value={typed}
      maxLength={longestTitle}
      placeholder={text("enterNewTitle")}
      enterKeyHint="done"
      autoFocus
      onFocus={({ currentTarget }) => currentTarget.select()}
      onSubmit={() => (document.activeElement as HTMLElement).blur()}
      onChange={(latest) => {
        // Both are needed: the first redraws the field, the second updates the answer and the
        // button.
        setTyped(latest);
        onChange(latest);
      }}
    />
  );
}
