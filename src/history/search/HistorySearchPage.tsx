/*
 * Joins one text field to two searches. What is typed goes to the view model and comes back as its
 * state; the bots are filtered from it at once, while the view model asks for conversations after
 * a pause. The bots' list is keyed by the typed text, so it collapses whenever that changes.
 */
import { useEffect, useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { pages } from "../../ui/pages/pages";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { FoundBots } from "./FoundBots";
import { FoundConversations } from "./FoundConversations";
import { HistorySearchViewModel } from "./HistorySearchViewModel";
import { SearchBar } from "./SearchBar";
import { useFoundBots } from "./useFoundBots";

export const model = ({ typed }: ParametersOf<"/home/drawer_history">) => new HistorySearchViewModel(typed);

/** Finds the user's own bots, as far as the device knows them, and below them conversations with every bot. */
export default function HistorySearchPage({
  model: history,
}: PageProps<"/home/drawer_history", HistorySearchViewModel>) {
  const typed = useNotifier(history, ({ typed }) => typed);
  // Blanks alone leave an empty keyword, for which the hook returns no bots.
  const bots = useFoundBots(typed.trim());
  const field = useRef<HTMLInputElement>(null);
  // Runs once after mounting; preventScroll keeps the browser from moving the page to the field.
  useEffect(() => field.current?.focus({ preventScroll: true }), []);
  return (
    <AppPageFrame
      background="var(--colorPair_FFFFFF_1B1C1D)"
      top={
        <SearchBar ref={field} typed={typed} onType={(latest) => history.type(latest)} onCancel={() => pages.back()} />
      }
    >
      <div style={{ display: "contents" }} onTouchMove={() => field.current?.blur()}>
        <FoundConversations
          search={history.search}
          host={history}
          above={bots.length > 0 && <FoundBots key={typed} bots={bots} keyword={typed.trim()} />}
          emptyPicture="v3/fill/bot_search_empty"
        />
      </div>
    </AppPageFrame>
  );
}
