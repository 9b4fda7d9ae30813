/*
 * Holds the state behind one bot's history page: a stored list for each tab, one search, the
 * chosen tab and the typed text. A tab's list is refreshed when the tab is switched to, and a
 * search covers the part that the tab shows. Cancelling a search empties the field and brings the
 * list back. Choosing a conversation stores it and closes the page with its id.
 */
import { ClearConversationListCmdDeletePolicy, clearConversationList } from "../../data/requests/conversationTasks";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { showNotStored } from "../../ui/showNotStored";
import { ConversationPages } from "../ConversationPages";
import { ConversationSearch } from "../ConversationSearch";
import { type ConversationHost, storeConversation } from "../conversationActions";

type HistoryParameters = ParametersOf<"/home/conversation/history">;

type HistoryTab = "all" | "favorite";

/** The conversations with one bot: all or the favourites, and those in which some words are found. */
export class BotConversationHistoryViewModel extends Notifier implements ConversationHost {
  readonly place = "bot";
  readonly kept: HistoryParameters;
  readonly #page: PageHandle;
  readonly #lists: Readonly<Record<HistoryTab, ConversationPages>>;
  readonly search = new ConversationSearch();
  tab: HistoryTab = "all";
  /** What stands in the search field. */
  typed = "";
  /** The found conversations stand in place of the list. */
  isSearching = false;

  constructor(parameters: HistoryParameters, page: PageHandle) {
    super();
    this.kept = parameters;
    this.#page = page;
    const { botUid } = parameters;
    this.#lists = {
      all: new ConversationPages({ botUid }),
      favorite: new ConversationPages({ botUid, onlyFavorites: true }),
    };
    // Only this list is passed on to the listeners, because `isEmpty` is derived from its rows.
    this.#lists.all.subscribe(() => this.notifyListenersSafely());
    void this.list.refresh();
  }

  /** The bot has no conversation at all. */
  get isEmpty(): boolean {
    // As long as the rows are undefined this is false, so a history still being loaded doesn't
    // count as empty.
    return this.#lists.all.rows?.length === 0;
  }

  get list(): ConversationPages {
    return this.#lists[this.tab];
  }

  switchTab(tab: HistoryTab): void {
    services.eventTracker.reportEvent("chat_history_tab_switch", { to: tab });
    // Compared before `tab` is overwritten. A tap on the open tab fetches nothing, but still ends
    // a search.
    const isOther = tab !== this.tab;
    this.tab = tab;
    if (isOther) void this.list.refresh();
    // Also tells the listeners of the new tab, so no further notice is needed here.
    this.cancelSearch();
  }

  type(typed: string): void {
    this.typed = typed;
    // While some text is left, earlier hits stay until the next submit; emptying the field ends
    // the search.
    if (typed) this.notifyListenersSafely();
    else this.cancelSearch();
  }

  submitSearch(): void {
    // Blanks alone start no search and leave the page as it is.
    if (!this.typed.trim()) return;
    this.isSearching = true;
    const { botUid } = this.kept;
    void this.search.search(this.typed, { chatBotUid: botUid, onlyFavorites: this.tab === "favorite" });
    this.notifyListenersSafely();
  }

  cancelSearch(): void {
    this.typed = "";
    this.isSearching = false;
    this.search.clear();
    this.notifyListenersSafely();
  }

  /** Asks first. What stands in the other list stays. */
  async clearAllConversations(): Promise<void> {
    const { conversationRepository, eventTracker } = services;
    const { botUid } = this.kept;
    // Read once before the dialog, so that the question, the deletion on the device and the
    // request to the service all mean the same part.
    const clearsFavorites = this.tab === "favorite";
    eventTracker.reportEvent("chat_history_delete_all_click");
    const isConfirmed = await showConfirmDialog({
      title: text("deleteConfirm"),
      content: text(clearsFavorites ? "deleteStarredChatsConfirm" : "deleteAllConversationsConfirm"),
      confirmText: text("deleteButton"),
    });
    if (!isConfirmed) return;
    const isDeleted = clearsFavorites
      ? await conversationRepository.deleteFavoriteConversationList(botUid)
      : await conversationRepository.deleteConversationList(botUid, true);
    // The device comes first: if it can't delete, the service isn't asked to, and the search stays
    // open.
    if (!isDeleted) return showNotStored();
    // The hits aren't stored, so the deletion on the device doesn't remove them from the search.
    this.cancelSearch();
    const deletePolicy = ClearConversationListCmdDeletePolicy[clearsFavorites ? "favorite" : "excludeFavorite"];
    // An error reply doesn't end the method; the refresh follows, and the list takes up what the
    // service then has.
    commonHandleRespError(await clearConversationList({ botUid, deletePolicy }));
    void this.list.refresh();
  }

  /** The chat below goes on with it. It finds a conversation on the device that only the service had. */
  async openConversation(conversation: ConversationEntity): Promise<void> {
    // Has to be finished before the page closes, since the chat gets nothing but the id.
    await storeConversation(conversation);
    this.#page.close(conversation.id);
  }

  showChange(id: string, changes: Partial<ConversationEntity> | undefined): void {
    // Only the search has to be told, as the two lists get their rows by watching the device.
    this.search.showChange(id, changes);
  }

  requestRefresh(): Promise<void> {
    return this.list.refresh();
  }

  override dispose(): void {
    super.dispose();
    for (const list of Object.values(this.#lists)) list.dispose();
    this.search.dispose();
  }
}
