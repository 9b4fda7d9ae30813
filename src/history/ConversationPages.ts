/*
 * Keeps a scrolling list of conversations in step with the service by way of the device's
 * database. The rows shown come from a watch on the repository; pages fetched from the service are
 * stored there and reach the list through that watch. StoredPages drives this through the three
 * functions that the constructor hands it. Which part of the history is meant decides what is
 * watched, what is requested and which repository method stores the reply.
 */
import { getConversationList } from "../data/requests/getConversationList";
import { listAll } from "../data/requests/listAll";
import type { ListedConversations } from "../data/stores/ConversationListImport";
import type { HistoryPart } from "../data/stores/ConversationRepository";
import type { ConversationEntity } from "../data/tables/coreTables";
import { logError, logInfo } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { type ListedRows, StoredPages } from "../ui/controls/lists/StoredPages";

const tag = "ConversationListViewModel";
/** More than anybody has. */
const allFavorites = 1000;

interface BotHistory {
  readonly botUid: string;
  readonly onlyFavorites?: boolean;
}

/** A list of conversations: all, those with one bot, or its favourites. */
export class ConversationPages extends StoredPages<ConversationEntity> {
  readonly #conversations = services.conversationRepository;
  readonly #part: HistoryPart;

  constructor(part?: BotHistory) {
    // The functions may run only after `super` has returned, since until then there is no `this`
    // for them to use.
    super({
      watch: (limit, show) => this.#conversations.watchConversationList(show, { ...part, limit }),
      list: (offset, limit) => this.#list(offset, limit),
      shown: () => this.#conversations.watchesAnswered(),
    });
    this.#part = part ?? {};
  }

  async #list(offset: number, limit: number): Promise<ListedRows | undefined> {
    const { botUid, onlyFavorites } = this.#part;
    // Taken before the request goes out: what changes on the device after this moment may be
    // missing from the reply.
    const askedAt = Date.now();
    const isFavorite = onlyFavorites ? 1 : undefined;
    logInfo(tag, `${offset ? "load more" : "refresh"} conversation list, offset: ${offset}, limit: ${limit}`);
    // The list of all conversations fetches the favourites along with its first page. Further
    // pages and the lists of one bot do without them.
    const [reply, favorites] = await Promise.all([
      getConversationList({ chatBotUid: botUid, isFavorite, limit, offset }),
      offset === 0 && botUid === undefined ? listFavorites() : undefined,
    ]);
    // Only a failure of the page itself counts. If just the favourites fail, the page is still
    // stored, with `favorites` undefined.
    if (commonHandleRespError(reply, false)) {
      logError(tag, `${offset ? "load more" : "refresh"} failed`, reply.error);
      return undefined;
    }
    const { itemsList: items = [], sentCount, total } = reply.data;
    logInfo(tag, `${offset ? "load" : "refresh"} conversation list success, total: ${total}, count: ${items.length}`);
    // With 20 sent and 19 in `items`, the page is marked as having a gap, so that the absent one
    // needn't pass for deleted.
    const isIncomplete = items.length < sentCount;
    return {
      items,
      store: (behind, hasMore) => this.#store({ items, askedAt, behind, hasMore, isIncomplete }, favorites),
    };
  }

  #store(list: ListedConversations, favorites: ListedConversations | undefined): Promise<boolean> {
    const { botUid, onlyFavorites } = this.#part;
    if (botUid === undefined) return this.#conversations.refreshAllConversationList(list, favorites);
    if (onlyFavorites) return this.#conversations.refreshFavoriteConversationList(list, botUid);
    return this.#conversations.replaceBotConversationList(list, botUid);
  }
}

/** All favourites. Undefined when they can't be had. */
async function listFavorites(): Promise<ListedConversations | undefined> {
  const askedAt = Date.now();
  const list = await listAll(
    async (offset) => {
      const reply = await getConversationList({ isFavorite: 1, limit: allFavorites, offset });
      if (commonHandleRespError(reply, false)) {
        logError(tag, "refresh fav failed", reply.error);
        return undefined;
      }
      const { itemsList: items = [], sentCount, total } = reply.data;
      logInfo(tag, `refresh fav conversation list success, total: ${total}, count: ${items.length}`);
      return { items, sentCount };
    },
    ({ conversationId }) => conversationId,
  );
  // A failure stays undefined, while a list that broke off early is handed on, marked as
  // incomplete.
  return list && { items: list.items, askedAt, isIncomplete: !list.isWhole };
}
