import { type ChatBot, chatBotFromMyBotItem } from "../data/records/ChatBot";
import { Notifier } from "../foundation/Notifier";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { RefreshController } from "../ui/controls/lists/RefreshController";
import { listMyBots } from "./botRequests";
import type { LoadState } from "./SharedLoad";

const pageLength = 15;

/** The bots that the user has made, page by page. */
export class OwnBots extends Notifier {
  /** Where the next page stands. */
  readonly paging = new RefreshController();
  bots: readonly ChatBot[] = [];
  /** How it stands with the first page. */
  state: LoadState = "loading";
  /** How many the service has listed. */
  #offset = 0;
  readonly #onListed: (bots: readonly ChatBot[]) => void;
  /** The load whose answer counts. */
  #current?: { readonly offset: number } | undefined;

  /** `onListed` hears of each page. */
  constructor(onListed: (bots: readonly ChatBot[]) => void) {
    super();
    this.#onListed = onListed;
  }

  /** Loads the first page unless it is there. */
  async open(): Promise<void> {
    if (this.state !== "loaded" && !this.#current) await this.refresh();
  }

  /** Begins anew. The present bots stay until the answer is there. */
  async refresh(): Promise<void> {
    if (this.state === "failed") this.state = "loading";
    this.notifyListenersSafely();
    await this.#load(0);
  }

  /** Loads the next page, unless a load is under way. */
  async loadMore(): Promise<void> {
    if (!this.#current) await this.#load(this.#offset);
  }

  /** The service has deleted it. */
  remove(uid: string): void {
    const rest = this.bots.filter((bot) => bot.uid !== uid);
    if (rest.length === this.bots.length) return;
    this.bots = rest;
    this.#offset -= 1;
    this.notifyListenersSafely();
    // The page that is on its way may have been counted with the bot.
    if (this.#current) void this.#load(this.#current.offset && this.#offset);
  }

  async #load(offset: number): Promise<void> {
    const load = { offset };
    this.#current = load;
    const reply = await listMyBots({ limit: pageLength, offset });
    if (this.#current !== load) return;
    this.#current = undefined;
    if (commonHandleRespError(reply, false)) {
      if (this.state === "loading") this.state = "failed";
      this.paging.loadFailed();
    } else {
      const { items = [], hasNext = false } = reply.data;
      const listed = items.map(chatBotFromMyBotItem);
      const bots = [...(offset ? this.bots : []), ...listed];
      this.bots = [...new Map(bots.map((bot) => [bot.uid, bot])).values()];
      this.#offset = offset + items.length;
      this.state = "loaded";
      if (hasNext && items.length) this.paging.loadComplete();
      else this.paging.loadNoData();
      this.#onListed(listed);
    }
    this.notifyListenersSafely();
  }
}
