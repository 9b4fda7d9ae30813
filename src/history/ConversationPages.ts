import { getConversationList } from "../data/requests/getConversationList";
import type { ListedConversations } from "../data/stores/ConversationListImport";
import type { HistoryPart } from "../data/stores/ConversationRepository";
import type { ConversationEntity } from "../data/tables/coreTables";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { type ListedRows, type RowsToList, StoredPages } from "../ui/controls/lists/StoredPages";

/** More than anybody has. */
const allFavorites = 1000;

/** A list of conversations: all, the favourites, or those with one bot. */
export class ConversationPages extends StoredPages<ConversationEntity> {
  readonly #conversations = services.conversationRepository;
  readonly #part: HistoryPart;

  constructor(part: Omit<HistoryPart, "limit"> = {}) {
    super({
      watch: (limit, show) => this.#conversations.watchConversationList(show, { ...part, limit }),
      list: (rows) => this.#list(rows),
      shown: () => this.#conversations.watchesAnswered(),
    });
    this.#part = part;
  }

  async #list({ offset, count: limit, behind }: RowsToList): Promise<ListedRows | undefined> {
    const { botUid, onlyFavorites } = this.#part;
    const askedAt = Date.now();
    const isFavorite = onlyFavorites ? 1 : undefined;
    const [reply, favorites] = await Promise.all([
      getConversationList({ chatBotUid: botUid, isFavorite, limit, offset }),
      offset === 0 && botUid === undefined ? listFavorites() : undefined,
    ]);
    if (commonHandleRespError(reply, false)) return undefined;
    const { itemsList: items = [], total = 0 } = reply.data;
    const hasMore = items.length > 0 && (items.length >= limit || total > offset + items.length);
    const list = { items, askedAt, behind, hasMore };
    if (botUid === undefined) await this.#conversations.refreshAllConversationList(list, favorites);
    else if (onlyFavorites) await this.#conversations.refreshFavoriteConversationList(list, botUid);
    else await this.#conversations.replaceBotConversationList(list, botUid);
    return list;
  }
}

/** All of them at once: older ones stand on no first page. Undefined when they can't be had. */
async function listFavorites(): Promise<ListedConversations | undefined> {
  const askedAt = Date.now();
  const reply = await getConversationList({ isFavorite: 1, limit: allFavorites, offset: 0 });
  if (commonHandleRespError(reply, false)) return undefined;
  const { itemsList: items = [], total = 0 } = reply.data;
  return { items, askedAt, hasMore: total > items.length };
}
