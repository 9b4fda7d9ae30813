/*
 * Shows the searches of the history as a list that can be pulled down to refresh, and passes taps
 * and deletions on to the view model.
 */
import { useTexts } from "../../l10n/useTexts";
import { PullToRefresh } from "../../ui/controls/lists/PullToRefresh";
import { HistoryList } from "./HistoryList";
import type { HistoryViewModel } from "./HistoryViewModel";
import { SearchSessionCard } from "./SearchSessionCard";
import { idOf } from "./SearchSessions";

export function SearchSessionList({ history }: { history: HistoryViewModel }) {
  const text = useTexts();
  const { searches } = history;
  // The pull gesture and the list work on the same `searches` object. A session with neither id
  // gets the key "", which several such rows would share.
  return (
    <PullToRefresh controller={searches.paging} onRefresh={() => searches.refresh()}>
      <HistoryList
        source={searches}
        keyOf={(session) => idOf(session) ?? ""}
        ariaLabel={text("searchTab")}
        emptyText={text("noSearchesYet")}
        onDelete={(session) => history.removeSearch(session)}
      >
        {(session) => <SearchSessionCard session={session} onTap={() => history.openSearch(session)} />}
      </HistoryList>
    </PullToRefresh>
  );
}
