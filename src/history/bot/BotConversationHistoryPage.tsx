/*
 * Shows the history of one bot: tabs and a clear button at the top, below them a search field and
 * either the hits or the list of the chosen tab. The page keeps no state of its own. Typing and
 * taps go to the view model, and the hooks draw the page anew when a value they pick from it
 * changes. During temporary chat the notice replaces the search field and the lists.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { HiddenInTemporaryChat } from "../HiddenInTemporaryChat";
import { FoundConversations } from "../search/FoundConversations";
import { SearchBar } from "../search/SearchBar";
import { BotConversationHistoryViewModel } from "./BotConversationHistoryViewModel";
import { BotConversations } from "./BotConversations";
import { HistoryTabSwitch } from "./HistoryTabSwitch";

/**
 * The page handle lets the view model close the page with the id of the chosen conversation.
 */
export const model = (parameters: ParametersOf<"/home/conversation/history">, page: PageHandle) =>
  new BotConversationHistoryViewModel(parameters, page);

type Props = PageProps<"/home/conversation/history", BotConversationHistoryViewModel>;

/** The conversations with the chat's bot. The chosen one takes the place of the one that the chat shows. */
export default function BotConversationHistoryPage({ model: history, currentConversationId }: Props) {
  const text = useTexts();
  const typed = useNotifier(history, ({ typed }) => typed);
  const isSearching = useNotifier(history, ({ isSearching }) => isSearching);
  const tab = useNotifier(history, ({ tab }) => tab);
  // Goes by the list of all, whichever tab is open, so a bot without favourites still keeps its
  // search field.
  const isEmpty = useNotifier(history, ({ isEmpty }) => isEmpty);
  const isTemporary = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  // During temporary chat this is `false`, which draws nothing, so a history that is hidden can't
  // be cleared.
  const clear = !isTemporary && (
    <SizedAssetIcon
      name="v3/line/clear"
      ariaLabel={text("commonClear")}
      boxSize={44}
      onTap={() => history.clearAllConversations()}
    />
  );
  // The key on the list mounts it anew with each change of tab, so no component state is carried
  // from one tab's list to the other's.
  return (
    <AppPageFrame
      top={<TopBar title={<HistoryTabSwitch history={history} />} actions={clear} />}
      background="var(--colorPair_FFFFFF_1B1C1D)"
    >
      <HiddenInTemporaryChat>
        {!isEmpty && (
          <SearchBar
            typed={typed}
            onType={(latest) => history.type(latest)}
            onSubmit={() => history.submitSearch()}
            onCancel={typed ? () => history.cancelSearch() : undefined}
          />
        )}
        {isSearching ? (
          <FoundConversations search={history.search} host={history} currentId={currentConversationId} />
        ) : (
          <BotConversations key={tab} history={history} currentId={currentConversationId} />
        )}
      </HiddenInTemporaryChat>
    </AppPageFrame>
  );
}
