/*
 * Shows searches and visited pages as two lists, with a tab bar above a pager. The view model owns
 * the selected tab: a tap on a label and a swipe both call `turnTo`, and both controls draw from
 * the same `tab`, so they agree. The button in the top bar leaves the clearing to the model too.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TabBar } from "../../ui/controls/TabBar";
import { Pager } from "../../ui/pager/Pager";
import type { ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { HistoryViewModel } from "./HistoryViewModel";
import { SearchSessionList } from "./SearchSessionList";
import { VisitedPageList } from "./VisitedPageList";

/**
 * Makes the `model` that the page component receives; the route's parameters go unused.
 */
export const model = (_: ParametersOf<"/history">, page: PageHandle) => new HistoryViewModel(page);

/** The searches that were made, and the pages that were visited in the browser. */
export default function HistoryPage({ model: history }: { model: HistoryViewModel }) {
  const text = useTexts();
  // An index: 0 for searches, 1 for websites. The labels and the pager's children must keep the
  // same order.
  const tab = useNotifier(history, ({ tab }) => tab);
  return (
    <AppPageFrame
      top={
        <TopBar
          title={text("browsingHistory")}
          actions={
            <SizedAssetIcon
              name="v3/line/clear_history"
              ariaLabel={text("deleteButton")}
              boxSize={44}
              onTap={() => history.clear()}
            />
          }
        />
      }
    >
      <TabBar
        labels={[text("searchTab"), text("website")]}
        selected={tab}
        onSelect={(index) => history.turnTo(index)}
      />
      <Pager page={tab} onTurn={(index) => history.turnTo(index)}>
        <SearchSessionList history={history} />
        <VisitedPageList history={history} />
      </Pager>
    </AppPageFrame>
  );
}
