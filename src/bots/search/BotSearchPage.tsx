/*
 * Shows a search field and, once something is typed, the bots that match. Typing goes to the view
 * model, which sets `keyword`, `state` and `found` and then notifies; the page draws these three
 * and keeps no copy. Leaving the field empty takes the whole result area away. Retry and opening a
 * bot also go back to the view model.
 */
import { useEffect, useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { SearchField } from "../../ui/controls/SearchField";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Flying } from "../../ui/flying/Flying";
import { pages } from "../../ui/pages/pages";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { BotListState } from "../lists/BotListState";
import { BotSections } from "../lists/BotSections";
import styles from "./BotSearchPage.module.css";
import { BotSearchViewModel } from "./BotSearchViewModel";
import { searchFieldName } from "./searchFieldName";

/**
 * The route turns the kept keyword into `typed`, so a restored page begins with the same search
 * again.
 */
export const model = ({ own = false, typed }: ParametersOf<"/bot_search">) => new BotSearchViewModel(own, typed);

export default function BotSearchPage({ model: search }: PageProps<"/bot_search", BotSearchViewModel>) {
  const text = useTexts();
  const keyword = useNotifier(search, ({ keyword }) => keyword);
  const state = useNotifier(search, ({ state }) => state);
  const found = useNotifier(search, ({ found }) => found);
  const field = useRef<HTMLInputElement>(null);
  // `preventScroll` keeps the browser from scrolling the page to the field when it takes the
  // focus.
  useEffect(() => field.current?.focus({ preventScroll: true }), []);
  // The status line stays mounted while there is a keyword and only its text changes, as
  // `role="status"` needs for a screen reader to announce it. Touch movement over the results
  // takes the focus from the field, which puts an on-screen keyboard away. The keyword is the key
  // of the list, so each new one starts a new list.
  return (
    <AppPageFrame
      background="var(--colorPair_FFFFFF_1B1C1D)"
      top={
        <header className={styles.bar}>
          <Flying name={searchFieldName} className={styles.field}>
            <SearchField ref={field} value={keyword} onChange={(typed) => search.search(typed)} />
          </Flying>
          <TapOpacity className={styles.cancel} onTap={() => pages.back()}>
            {text("commonCancel")}
          </TapOpacity>
        </header>
      }
    >
      {keyword && (
        <>
          <p role="status" className={styles.status}>
            {state === "loading" ? text("searching") : found.length > 0 && text("searchResults")}
          </p>
          <div className={styles.results} onTouchMove={() => field.current?.blur()}>
            <BotListState
              hasBots={found.length > 0}
              state={state}
              onRetry={() => search.searchService()}
              emptyText={text("noSearchResults")}
              emptyPicture="v3/fill/bot_search_empty"
            >
              <BotSections
                key={keyword}
                sections={found}
                onOpen={(bot) => search.openBot(bot)}
                isShortened
                ariaLabel={text("searchResults")}
              />
            </BotListState>
          </div>
        </>
      )}
    </AppPageFrame>
  );
}
