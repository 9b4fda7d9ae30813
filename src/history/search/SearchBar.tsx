/*
 * Draws the search field and, if there is a handler for it, a cancel button. The typed text
 * belongs to the parent, which gets each change through onType.
 */
import type { Ref } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SearchField } from "../../ui/controls/SearchField";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { closeKeyboard } from "../../ui/viewport";
import styles from "./SearchBar.module.css";

interface SearchBarProps {
  typed: string;
  onType: (typed: string) => void;
  onSubmit?: () => void;
  /** Without it there is nothing to leave. */
  onCancel?: (() => void) | undefined;
  ref?: Ref<HTMLInputElement>;
}

/** A search field, and beside it the way out. */
export function SearchBar({ typed, onType, onSubmit, onCancel, ref }: SearchBarProps) {
  const text = useTexts();
  // Closes the keyboard before the action runs. A missing onSubmit is passed on as undefined and
  // not wrapped, since the wrapper would call it.
  const leavingField = (act: () => void) => () => {
    closeKeyboard();
    act();
  };
  return (
    <header className={styles.bar}>
      <SearchField
        ref={ref}
        value={typed}
        maxLength={100}
        onChange={onType}
        onSubmit={onSubmit && leavingField(onSubmit)}
      />
      {onCancel && (
        <TapOpacity className={styles.cancel} onTap={leavingField(onCancel)}>
          {text("commonCancel")}
        </TapOpacity>
      )}
    </header>
  );
}
