import { clientLocale } from "../../foundation/device/clientLocale";
import { currentTexts } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { type ServicePage, ServicePages } from "../../ui/controls/lists/ServicePages";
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
export class PublishedAnswers extends ServicePages<PublishedAnswer> {
  #locale: string | undefined;

  constructor() {
    super({ load: listAnswers, keyOf: ({ id }) => id });
    const stop = currentTexts.subscribe(() => {
      if (this.#locale !== undefined && this.#locale !== clientLocale()) void this.refresh();
    });
    this.lifetime.addEventListener("abort", stop);
  }

  override async refresh(): Promise<void> {
    const locale = clientLocale();
    if (locale !== this.#locale) this.clear();
    this.#locale = locale;
    await super.refresh();
  }
}

/** A page of the service can be without any that is published, and then the next one counts. */
async function listAnswers(start: number): Promise<ServicePage<PublishedAnswer> | undefined> {
  for (let offset = start; ; ) {
    const reply = await discoverFeeds({ offset, limit, isNew: true });
    if (commonHandleRespError(reply, false)) return undefined;
    const { feeds, total } = reply.data;
    const rows = feeds.filter(({ publish }) => publish).map(answerOf);
    offset += feeds.length;
    const isLast = feeds.length === 0 || offset >= total;
    if (rows.length > 0 || isLast) return { rows, next: isLast ? undefined : offset };
  }
}

function answerOf({ taskId, title, createdAt, thumbnailUrl = "", result = "" }: DiscoverFeed): PublishedAnswer {
  const id = taskId.slice(taskId.indexOf(":") + 1);
  return { id, title, createdAt, thumbnailUrl, excerpt: stripMarkdownForPreview(result) };
}
