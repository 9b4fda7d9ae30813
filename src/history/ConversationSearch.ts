/*
 * Searches conversations at the service and keeps the hits in memory, page by page. A search first
 * sets the part and the words and empties the list, then refreshes; the base class calls back for
 * each page, and that request reads the words and the part as they are at that moment. Both
 * therefore have to be in place before a page is asked for.
 */
import type { ConversationListItem } from "../data/records/ConversationListItem";
import { searchConversationList } from "../data/requests/getConversationList";
import { conversationRowFromListItem } from "../data/stores/conversationRowFromListItem";
import type { ConversationEntity } from "../data/tables/coreTables";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { type ServicePage, ServicePages } from "../ui/controls/lists/ServicePages";

const limit = 15;

interface SearchedPart {
  readonly chatBotUid?: string;
  readonly onlyFavorites?: boolean;
}

/** Conversations in which the service finds some words. They are not stored. */
export class ConversationSearch extends ServicePages<ConversationEntity> {
  /** Undefined when nothing is searched for. */
  keyword: string | undefined;
  #part: SearchedPart = {};

  constructor() {
    super({ load: (offset) => this.#searchFrom(offset), keyOf: ({ id }) => id });
  }

  search(keyword: string, part: SearchedPart = {}): Promise<void> {
    this.#part = part;
    this.expect(keyword);
    return this.refresh();
  }

  /** The words are still being typed. What was found for others goes. */
  expect(keyword: string): void {
    this.keyword = keyword;
    // Calls the base class's method, because the override below would wipe the words that have
    // just been set.
    super.clear();
  }

  override clear(): void {
    this.keyword = undefined;
    super.clear();
  }

  /** What has been done with a found conversation. Undefined when it is gone. */
  showChange(id: string, changes: Partial<ConversationEntity> | undefined): void {
    // An empty array makes `flatMap` drop the row. With b0 and b1 listed, undefined changes for b0
    // leave b1 alone.
    const changed = (found: ConversationEntity) => (changes ? { ...found, ...changes } : []);
    this.change(this.rows?.flatMap((found) => (found.id === id ? changed(found) : found)));
  }

  async #searchFrom(offset: number): Promise<ServicePage<ConversationEntity> | undefined> {
    const { chatBotUid, onlyFavorites } = this.#part;
    const isFavorite = onlyFavorites ? 1 : undefined;
    const reply = await searchConversationList({ chatBotUid, isFavorite, keyword: this.keyword!, limit, offset });
    if (commonHandleRespError(reply, false)) return undefined;
    const items = reply.data.itemsList ?? [];
    // Only an empty page ends the list, not a short one: 4 hits from offset 15 make 19 the next
    // start.
    return { rows: items.map(conversationOf), next: items.length > 0 ? offset + items.length : undefined };
  }
}

function conversationOf(item: ConversationListItem): ConversationEntity {
  return { ...conversationRowFromListItem(item), isIncognito: false };
}
