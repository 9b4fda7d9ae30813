/*
 * Draws the proposals as one column: the clipboard hint, visited addresses, searches, then
 * completions. It listens to two notifiers, the page's model for the typed text and the
 * suggestions for what the sources found. Taps go to the model, which closes the page with the
 * choice, while swiping a row away goes to the suggestions, which delete the entry and ask again
 * for the same text.
 */
import type { ReactNode } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { SwipeAwayRow } from "../../ui/controls/lists/SwipeAwayRow";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { SearchPageViewModel } from "./SearchPageViewModel";
import styles from "./SuggestionList.module.css";
import { SuggestionRow } from "./SuggestionRow";

/** What the text in the field may be. Without one, what was searched for before. */
export function SuggestionList({ search }: { search: SearchPageViewModel }) {
  const text = useTexts();
  const { suggestions } = search;
  // The typed text belongs to `search`, not to `suggestions`, so it needs a subscription of its
  // own.
  const isEmpty = useNotifier(search, ({ typed }) => typed === "");
  const { hasClipboard, visits, searches, completions } = useNotifier(suggestions, (all) => ({
    hasClipboard: all.hasClipboard,
    visits: all.visits,
    searches: all.searches,
    completions: all.completions,
  }));
  // Parts that don't apply are `false`, which React draws as nothing. The keys carry the kind of
  // row because one text can be both an earlier search and a completion, and equal keys among
  // siblings would confuse the two. The heading with its clear button needs an empty field and at
  // least one search; under typed text the matching searches stand without it.
  const rows: ReactNode[] = [
    hasClipboard && (
      <SuggestionRow
        key="clipboard"
        icon="v3/line/search"
        title={text("textYouCopied")}
        onTap={() => search.openClipboard()}
      />
    ),
    ...visits.map((visit) => (
      <SwipeAwayRow key={`visit ${visit.url}`} onAway={() => suggestions.remove(visit)}>
        <SuggestionRow
          site={visit.url}
          title={visit.title ?? ""}
          description={visit.url}
          onTap={() => search.openVisit(visit.url)}
        />
      </SwipeAwayRow>
    )),
    isEmpty && searches.length > 0 && (
      <div key="searches" className={styles.header}>
        <h2>{text("recentSearches")}</h2>
        <SizedAssetIcon
          name="v3/line/clear"
          ariaLabel={text("deleteButton")}
          iconSize={20}
          onTap={() => clearSearches(search)}
        />
      </div>
    ),
    ...searches.map((visit) => (
      <SwipeAwayRow key={`search ${visit.url}`} onAway={() => suggestions.remove(visit)}>
        <SuggestionRow
          icon="v3/line/history"
          title={visit.title ?? ""}
          onTap={() => search.openSearch(visit.title ?? "")}
        />
      </SwipeAwayRow>
    )),
    ...completions.map((term) => (
      <SuggestionRow
        key={`term ${term}`}
        icon="v3/line/history_search"
        title={term}
        onTap={() => search.openSearch(term)}
      />
    )),
  ];
  return <div className={styles.list}>{rows}</div>;
}

/**
 * Runs outside of rendering, where the hook `useTexts` can't be called, hence `textOf`.
 */
async function clearSearches({ suggestions }: SearchPageViewModel): Promise<void> {
  const answer = showConfirmDialog({
    title: textOf("deleteConfirm"),
    content: textOf("clearSearchesExplanation"),
    confirmText: textOf("commonDelete"),
  });
  // Without a yes nothing is deleted. Afterwards the suggestions ask their sources again, so the
  // rows vanish without any work here.
  if (await answer) await suggestions.clearSearches();
}
