import { clientLocale } from "../../foundation/device/clientLocale";
import { Notifier } from "../../foundation/Notifier";
import { currentTexts } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { RefreshController } from "../../ui/controls/lists/RefreshController";
import { type DiscoverFeed, discoverFeeds } from "./discoverFeeds";
import { stripMarkdownForPreview } from "./stripMarkdownForPreview";

const limit = 20;

export interface PublishedAnswer {
  readonly id: string;
  readonly title: string;
  readonly createdAt: number;
  readonly thumbnailUrl: string;
  readonly excerpt: string;
}

/** Answers that others have published, in the app's language. They stay for the account's next visit. */
export class PublishedAnswers extends Notifier {
  readonly paging = new RefreshController();
  answers: readonly PublishedAnswer[] = [];
  state: "loading" | "failed" | "ready" = "loading";
  #locale: string | undefined;
  /** What was asked for before it counts no more. */
  #refreshes = 0;

  constructor() {
    super();
    const stop = currentTexts.subscribe(() => {
      if (this.#locale !== undefined && this.#locale !== clientLocale()) void this.refresh();
    });
    this.lifetime.addEventListener("abort", stop);
  }

  async refresh(): Promise<void> {
    const refresh = ++this.#refreshes;
    const locale = clientLocale();
    if (locale !== this.#locale) this.answers = [];
    this.#locale = locale;
    this.state = "loading";
    this.notifyListenersSafely();
    const found = await this.#askFrom(0, []);
    if (refresh !== this.#refreshes) return;
    this.state = found ? "ready" : "failed";
    this.#take(found, []);
  }

  async loadMore(): Promise<void> {
    const refresh = this.#refreshes;
    const before = this.answers;
    const found = await this.#askFrom(before.length, before);
    if (refresh === this.#refreshes) this.#take(found, before);
  }

  #take(found: readonly PublishedAnswer[] | undefined, before: readonly PublishedAnswer[]): void {
    if (!found) this.paging.loadFailed();
    else if (found.length === 0) this.paging.loadNoData();
    else this.paging.loadComplete();
    if (found) this.answers = [...before, ...found];
    this.notifyListenersSafely();
  }

  /** What isn't shown yet. A page of the service can be without any, and then the next one counts. */
  async #askFrom(start: number, shown: readonly PublishedAnswer[]): Promise<readonly PublishedAnswer[] | undefined> {
    const known = new Set(shown.map(({ id }) => id));
    for (let offset = start; ; ) {
      const reply = await discoverFeeds({ offset, limit, isNew: true });
      if (commonHandleRespError(reply, false)) return undefined;
      const { feeds, total } = reply.data;
      const found = feeds.filter(({ publish }) => publish).map(answerOf);
      const unknown = found.filter(({ id }) => !known.has(id) && known.add(id));
      offset += feeds.length;
      if (unknown.length > 0 || feeds.length === 0 || offset >= total) return unknown;
    }
  }
}

function answerOf({ taskId, title, createdAt, thumbnailUrl = "", result = "" }: DiscoverFeed): PublishedAnswer {
  const id = taskId.slice(taskId.indexOf(":") + 1);
  return { id, title, createdAt, thumbnailUrl, excerpt: stripMarkdownForPreview(result) };
}
