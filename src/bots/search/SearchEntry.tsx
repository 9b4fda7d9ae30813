/*
 * Draws the search field as an empty, inert picture of itself, under the name it shares with the
 * search page, and leaves the tap to a separate button. That button pushes `/bot_search` and
 * passes `own` on to it.
 */
import { useTexts } from "../../l10n/useTexts";
import { SearchField } from "../../ui/controls/SearchField";
import { Flying } from "../../ui/flying/Flying";
import { pages } from "../../ui/pages/pages";
import { Tappable } from "../../ui/touch/Tappable";
import styles from "./SearchEntry.module.css";
import { searchFieldName } from "./searchFieldName";

/** Looks like the field of the search page, and flies there when it is tapped. */
export function SearchEntry({ own }: { own: boolean }) {
  const text = useTexts();
  return (
    <div className={styles.entry}>
      <Flying name={searchFieldName} className={styles.field} inert>
        <SearchField value="" onChange={() => {}} />
      </Flying>
      <Tappable className={styles.button} ariaLabel={text("search")} onTap={() => pages.push("/bot_search", { own })} />
    </div>
  );
}
