/*
 * Asks for a name and an address in one dialog, which serves both to add a favourite and to edit
 * the one given as `before`. The stream `typed` joins the two halves: `FavoriteFields` draws it
 * and writes to it, while `askForFavorite` follows it to enable the confirm button and reads it
 * once the dialog has closed.
 */
import type { FocusEvent } from "react";
import { UnsentText } from "../../data/UnsentText";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ValueStream } from "../../platform/ValueStream";
import { ClearableTextField } from "../../ui/controls/ClearableTextField";
import { TextField } from "../../ui/controls/TextField";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { typedSite } from "../../ui/web/submitAddressInput";
import styles from "./askForFavorite.module.css";
import type { BookmarkedPage } from "./Bookmarks";

interface Typed {
  readonly title: string;
  readonly url: string;
}

/** Asks for a website's name and address. Returns undefined when the user gives up. */
export async function askForFavorite(before?: BookmarkedPage): Promise<Typed | undefined> {
  const former: Typed = { title: before?.title ?? "", url: before?.url ?? "" };
  // The key carries the favourite's address, so each has its own; all new ones share `favorite to
  // come`.
  const typed = new UnsentText(`favorite ${before?.url ?? "to come"}`, former);
  const isComplete = new ValueStream(false);
  // Spaces alone don't count as a name or an address.
  typed.follow(({ title, url }) => isComplete.set(Boolean(title.trim() && url.trim())));
  const isConfirmed = await showConfirmDialog({
    title: textOf(before ? "edit" : "add"),
    children: <FavoriteFields typed={typed} />,
    confirmColor: "var(--colorBrandFill)",
    confirmEnabled: isComplete,
  });
  // Runs whether the user confirmed or gave up. The text is still read below, so `forget` has to
  // leave `value` as it is.
  typed.forget();
  // Checks completeness again, so that no half-filled pair is returned however the dialog was
  // confirmed.
  if (!isConfirmed || !isComplete.value) return undefined;
  // Text for which `typedSite` has no answer is kept as typed.
  const url = typed.value.url.trim();
  return { title: typed.value.title.trim(), url: typedSite(url) ?? url }; // as the page itself has it, for its star and its icon
}

/**
 * Each change builds on `typed.value`, not on the drawn `title` and `url`, so typing in one field
 * can't bring back older text in the other.
 */
function FavoriteFields({ typed }: { typed: ValueStream<Typed> }) {
  const text = useTexts();
  const { title, url } = useNotifier(typed);
  const field = {
    placeholder: text("typeHere"),
    // Selects the whole text, so that typing replaces it.
    onFocus: ({ currentTarget }: FocusEvent<HTMLInputElement>) => currentTarget.select(),
  };
  return (
    <div className={styles.fields}>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the field is the text field in it */}
      <label className={styles.field}>
        {text("nameLabel")}
        <ClearableTextField
          {...field}
          autoFocus
          aria-label={text("nameLabel")}
          enterKeyHint="next"
          value={title}
          onChange={(title) => typed.set({ ...typed.value, title })}
        />
      </label>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the field is the text field in it */}
      <label className={styles.field}>
        {text("address")}
        <TextField
          {...field}
          type="url"
          inputMode="url"
          enterKeyHint="done"
          autoCapitalize="none"
          dir={url ? "ltr" : undefined}
          value={url}
          onChange={(url) => typed.set({ ...typed.value, url })}
        />
      </label>
    </div>
  );
}
