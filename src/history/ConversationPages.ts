import { getConversationList } from "../data/requests/getConversationList";
import type { HistoryPart, ListedConversations } from "../data/stores/ConversationRepository";
import type { ConversationEntity } from "../data/tables/coreTables";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { RefreshController } from "../ui/controls/lists/RefreshController";

const firstCount = 20;
/** More than anybody has. */
const allFavorites = 1000;

/**
 * A list of conversations: what the device has, kept up to date by what the service lists. It shows the newest at first
 * and at its end twice as many, so that a long history costs no more than a short one. The device and the service are
 * asked for equally many, but nobody waits for the service to see what the device has.
 */
export class ConversationPages extends Notifier {
  readonly #conversations = services.conversationRepository;
  readonly #part: HistoryPart;
  readonly paging = new RefreshController();
  /** How many are wanted. */
  #count = firstCount;
  #followers = 0;
  #stopWatching = () => {};
  /** How many of them the service has listed, when the last one was used, and whether there are more. */
  #listed = 0;
  #behind: number | undefined;
  #hasMore = false;
  #turn: Promise<unknown> = Promise.resolve();
  /** A refresh that hasn't begun yet. */
  #waiting: Promise<void> | undefined;
  #isLoadingMore = false;
  /** Undefined until the device has answered. */
  rows: readonly ConversationEntity[] | undefined;
  /** How the service's list could be had the last time. */
  state: "loading" | "loaded" | "failed" = "loading";

  constructor(part: Omit<HistoryPart, "limit"> = {}) {
    super();
    this.#part = part;
    this.paging.loadNoData();
  }

  /** Keeps `rows` up to date until the answer is called. Who is the first to look begins with the newest. */
  follow(): () => void {
    if (this.#followers === 0) {
      this.#count = firstCount;
      this.#watch();
    }
    this.#followers += 1;
    return () => {
      this.#followers -= 1;
      if (this.#followers === 0) this.#stopWatching();
    };
  }

  /** Lists the newest anew, once for all who ask before it begins. */
  refresh(): Promise<void> {
    this.#waiting ??= this.#inTurn(async () => {
      this.#waiting = undefined;
      await this.#list(0);
      if (this.state === "failed") this.paging.refreshFailed();
      else this.paging.refreshCompleted();
    });
    return this.#waiting;
  }

  async loadMore(): Promise<void> {
    if (this.#deviceHasMore) {
      this.#count *= 2;
      this.#watch();
    }
    if (this.#isLoadingMore || (this.state === "loaded" && !this.#hasMore)) return this.#showFooter();
    this.#isLoadingMore = true;
    await this.#inTurn(() => this.#list(this.#listed));
    this.#isLoadingMore = false;
    this.#showFooter();
  }

  override dispose(): void {
    super.dispose();
    this.#stopWatching();
  }

  get #deviceHasMore(): boolean {
    return this.rows !== undefined && this.rows.length >= this.#count;
  }

  #watch(): void {
    this.#stopWatching();
    const show = (rows: readonly ConversationEntity[]) => {
      this.rows = rows;
      this.#showFooter();
      this.notifyListenersSafely();
    };
    this.#stopWatching = this.#conversations.watchConversationList(show, { ...this.#part, limit: this.#count });
  }

  #inTurn(work: () => Promise<void>): Promise<void> {
    const done = this.#turn.then(work);
    this.#turn = done.catch(() => {});
    return done;
  }

  /** Goes on from there until as many are listed as are wanted. */
  async #list(from: number): Promise<void> {
    const { botUid, onlyFavorites } = this.#part;
    let offset = from;
    do {
      const askedAt = Date.now();
      const limit = Math.max(this.#count - offset, firstCount);
      const isFavorite = onlyFavorites ? 1 : undefined;
      const [reply, favorites] = await Promise.all([
        getConversationList({ chatBotUid: botUid, isFavorite, limit, offset }),
        offset === 0 && botUid === undefined ? listFavorites() : undefined,
      ]);
      if (commonHandleRespError(reply, false)) {
        this.state = "failed";
        break;
      }
      const { itemsList: items = [], total = 0 } = reply.data;
      const end = offset + items.length;
      this.#hasMore = items.length > 0 && (items.length >= limit || total > end);
      const list = { items, askedAt, behind: offset ? this.#behind : undefined, hasMore: this.#hasMore };
      if (botUid === undefined) await this.#conversations.refreshAllConversationList(list, favorites);
      else if (onlyFavorites) await this.#conversations.refreshFavoriteConversationList(list, botUid);
      else await this.#conversations.replaceBotConversationList(list, botUid);
      if (!this.rows?.length) await this.#conversations.watchesAnswered(); // until then the list only seems to be empty
      this.state = "loaded";
      this.#behind = items.at(-1)?.updatedAt;
      this.#listed = offset = end;
    } while (this.#hasMore && offset < this.#count);
    this.#showFooter();
    this.notifyListenersSafely();
  }

  /** The end of the list tells of the service only when the device has shown all. */
  #showFooter(): void {
    if (!this.rows) this.paging.loadNoData();
    else if (this.#deviceHasMore) this.paging.loadComplete();
    else if (this.#isLoadingMore) this.paging.setFooter("loading");
    else if (this.state === "failed") this.paging.loadFailed();
    else if (this.#hasMore) this.paging.loadComplete();
    else this.paging.loadNoData();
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
