import { type FocusEvent, useState } from "react";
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
  let typed: Typed = { title: before?.title ?? "", url: before?.url ?? "" };
  const isComplete = new ValueStream(before !== undefined);
  const onChange = (changed: Typed) => {
    typed = { title: changed.title.trim(), url: changed.url.trim() };
    isComplete.set(Boolean(typed.title && typed.url));
  };
  const isConfirmed = await showConfirmDialog({
    title: textOf(before ? "editFavoriteSite" : "addFavoriteSite"),
    children: <FavoriteFields before={typed} onChange={onChange} />,
    confirmColor: "var(--colorBrand)",
    confirmTextColor: "var(--colorOnBrand)",
    confirmEnabled: isComplete,
  });
  if (!isConfirmed || !typed.title || !typed.url) return undefined;
  return { ...typed, url: typedSite(typed.url) ?? typed.url }; // as the page itself has it, for its star and its icon
}

function FavoriteFields({ before, onChange }: { before: Typed; onChange: (typed: Typed) => void }) {
  const text = useTexts();
  const [typed, setTyped] = useState(before);
  function change(part: Partial<Typed>) {
    const changed = { ...typed, ...part };
    setTyped(changed);
    onChange(changed);
  }
  const field = {
    placeholder: text("typeHere"),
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
          value={typed.title}
          onChange={(title) => change({ title })}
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
          dir="ltr"
          value={typed.url}
          onChange={(url) => change({ url })}
        />
      </label>
    </div>
  );
}
