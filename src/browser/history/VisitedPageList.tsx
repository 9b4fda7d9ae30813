/*
 * Shows the visited pages as a list and passes taps and deletions on to the view model.
 */
import { useTexts } from "../../l10n/useTexts";
import { HistoryList } from "./HistoryList";
import type { HistoryViewModel } from "./HistoryViewModel";
import { VisitedPageCard } from "./VisitedPageCard";

export function VisitedPageList({ history }: { history: HistoryViewModel }) {
  const text = useTexts();
  // There is no pulling to refresh here, as the source watches its table. Addresses serve as keys
  // because the table holds each one once.
  return (
    <HistoryList
      source={history.visited}
      keyOf={({ url }) => url}
      ariaLabel={text("website")}
      emptyText={text("noVisitedPages")}
      onDelete={(visit) => history.remove(visit)}
    >
      {(visit) => <VisitedPageCard visit={visit} onTap={() => history.open(visit)} />}
    </HistoryList>
  );
}
