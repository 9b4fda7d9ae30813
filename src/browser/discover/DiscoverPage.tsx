/*
 * Draws the discover page from two shared services, the published answers and the browser tabs,
 * and hands taps to its view model. The search field, the favourites and a heading form the header
 * of one list, so they scroll along with the answers. Its footer shows how loading stands. After
 * the first layout the view model receives the content element, which it needs for picturing an
 * empty tab, and is told to begin.
 */
import { useLayoutEffect, useRef } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { LoadMoreFooter } from "../../ui/controls/lists/LoadMoreFooter";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Flying } from "../../ui/flying/Flying";
import type { ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { Icon } from "../../ui/theme/Icon";
import { BrowserTabsButton } from "../tabs/BrowserTabsButton";
import styles from "./DiscoverPage.module.css";
import { DiscoverPageViewModel } from "./DiscoverPageViewModel";
import { FavoritesGrid } from "./FavoritesGrid";
import { PublishedAnswerCard, WaitingAnswerCard } from "./PublishedAnswerCard";

/**
 * Makes the page's view model from the route's parameters and the page's handle; the component
 * below receives it as `model`.
 */
export const model = ({ from }: ParametersOf<"/discovery">, page: PageHandle) => new DiscoverPageViewModel(from, page);

/** Where browsing begins: the search field, the first favourites, and answers that others have published. */
export default function DiscoverPage({ model: discover }: { model: DiscoverPageViewModel }) {
  const text = useTexts();
  const { publishedAnswers, browserTabs } = services;
  // Rows that are still undefined count as none, which leaves it to `state` to decide what the
  // footer shows.
  const answers = useNotifier(publishedAnswers, ({ rows }) => rows) ?? [];
  const state = useNotifier(publishedAnswers, ({ state }) => state);
  // Undefined unless the current tab is an empty one. The content is then named after that tab,
  // such as `tab_7` for id 7, and otherwise `discover`.
  const tabId = useNotifier(browserTabs.state, ({ value }) =>
    discover.isCurrentTabHome ? value.currentTabId : undefined,
  );
  const content = useRef<HTMLDivElement>(null);
  // The element must be handed over before `begin`, and the ref is filled by the time a layout
  // effect runs.
  useLayoutEffect(() => {
    discover.content = content.current;
    discover.begin();
  }, [discover]);

  // Answers on display win over the state, so a failed refresh doesn't replace them with the
  // failure view. Without any, a failure offers another try, loading shows four placeholders, and
  // any other state draws nothing.
  function drawEnd() {
    if (answers.length > 0) {
      const loadMore = () => publishedAnswers.loadMore();
      return <LoadMoreFooter controller={publishedAnswers.paging} onLoad={loadMore} endText={text("noMoreItems")} />;
    }
    if (state === "failed") return <FailureView onRetry={() => publishedAnswers.refresh()} />;
    return state === "loading" && [1, 2, 3, 4].map((each) => <WaitingAnswerCard key={each} />);
  }
  return (
    <AppPageFrame
      background="var(--colorPair_FFFFFF_1B1C1D)"
      top={<TopBar actions={<BrowserTabsButton most={9} onTap={() => discover.openTabs()} />} />}
    >
      <Flying name={tabId === undefined ? "discover" : `tab_${tabId}`} className={styles.content}>
        <div ref={content} className={styles.content}>
          <KeyedList
            items={answers}
            keyOf={({ id }) => id}
            className={styles.list}
            ariaLabel={text("answersOfOthers")}
            header={
              <>
                <h1 className={styles.title}>{text("discover")}</h1>
                <div className={styles.search}>
                  <TapOpacity className={styles.field} onTap={() => discover.search()}>
                    <Icon name="v3/line/discover_search" size={18} />
                    <span className={styles.hint}>{text("searchOrEnterWebsite")}</span>
                  </TapOpacity>
                </div>
                <FavoritesGrid />
                <h2 className={styles.heading}>{text("answersOfOthers")}</h2>
              </>
            }
            footer={drawEnd()}
          >
            {(answer, index) => (
              <PublishedAnswerCard answer={answer} onTap={() => discover.openAnswer(answer, index)} />
            )}
          </KeyedList>
        </div>
      </Flying>
    </AppPageFrame>
  );
}
