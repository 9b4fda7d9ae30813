import type { ConversationListItem } from "../data/records/ConversationListItem";
import { searchConversationList } from "../data/requests/getConversationList";
import { conversationRowFromListItem } from "../data/stores/conversationRowFromListItem";
import type { ConversationEntity } from "../data/tables/coreTables";
import { Notifier } from "../foundation/Notifier";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { RefreshController } from "../ui/controls/lists/RefreshController";

const pageSize = 15;

interface SearchedPart {
  readonly chatBotUid?: string;
  readonly onlyFavorites?: boolean;
}

/** Conversations in which the service finds some words, page by page. They are not stored. */
export class ConversationSearch extends Notifier {
  readonly paging = new RefreshController();
  /** How it stands with the first page, if anything is searched for. */
  state: "idle" | "loading" | "loaded" | "failed" = "idle";
  found: readonly ConversationEntity[] = [];
  #keyword = "";
  #part: SearchedPart = {};
  /** How many the service has listed. */
  #listed = 0;
  /** Answers to an earlier search count no more. */
  #current = {};

  search(keyword: string, part: SearchedPart = {}): Promise<void> {
    this.#keyword = keyword;
    this.#part = part;
    return this.searchAgain();
  }

  /** The words are still being typed. What was found for others goes. */
  expect(): void {
    this.#begin("loading");
  }

  searchAgain(): Promise<void> {
    this.#begin("loading");
    return this.loadMore();
  }

  clear(): void {
    this.#begin("idle");
  }

  /** What has been done with a found conversation. Undefined when it is gone. */
  change(id: string, changes: Partial<ConversationEntity> | undefined): void {
    const before = this.found.length;
    this.found = this.found.flatMap((found) => (found.id !== id ? found : changes ? { ...found, ...changes } : []));
    this.#listed -= before - this.found.length;
    this.notifyListenersSafely();
  }

  async loadMore(): Promise<void> {
    const current = this.#current;
    const { chatBotUid, onlyFavorites } = this.#part;
    const isFavorite = onlyFavorites ? 1 : undefined;
    const page = { keyword: this.#keyword, limit: pageSize, offset: this.#listed };
    const reply = await searchConversationList({ chatBotUid, isFavorite, ...page });
    if (current !== this.#current) return;
    if (commonHandleRespError(reply, false)) {
      if (this.state === "loading") this.state = "failed";
      else this.paging.loadFailed();
    } else {
      const items = reply.data.itemsList ?? [];
      const known = new Set(this.found.map(({ id }) => id));
      this.found = [...this.found, ...items.map(conversationOf).filter(({ id }) => !known.has(id))];
      this.#listed += items.length;
      this.state = "loaded";
      if (items.length > 0) this.paging.loadComplete();
      else this.paging.loadNoData();
    }
    this.notifyListenersSafely();
  }

  #begin(state: "idle" | "loading"): void {
    this.#current = {};
    this.#listed = 0;
    this.found = [];
    this.state = state;
    this.paging.loadNoData();
    this.notifyListenersSafely();
  }
}

function conversationOf(item: ConversationListItem): ConversationEntity {
  return { ...conversationRowFromListItem(item), isIncognito: false };
}
