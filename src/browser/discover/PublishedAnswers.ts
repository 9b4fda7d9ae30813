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
    const stopFollowing = currentTexts.subscribe(() => {
      if (this.#locale !== undefined && this.#locale !== clientLocale()) void this.refresh();
    });
    this.onDispose(stopFollowing);
  }

  override async refresh(): Promise<void> {
    const locale = clientLocale();
    if (locale !== this.#locale) this.clear();
    this.#locale = locale;
    await super.refresh();
  }
}

/**
 * A page begins behind as many as are shown, so some come again with it. It can be without any new one that is published,
 * and then the next one counts. Only a page that is empty, or the same as before, is the end.
 */
async function listAnswers(
  start: number,
  before: readonly PublishedAnswer[],
): Promise<ServicePage<PublishedAnswer> | undefined> {
  const known = new Set(before.map(({ id }) => id));
  const passed = new Set<string>();
  for (let offset = start; ; ) {
    const reply = await discoverFeeds({ offset, limit, isNew: true });
    if (commonHandleRespError(reply, false)) return undefined;
    const { feeds, sentCount } = reply.data;
    const published = feeds.filter(({ publish }) => publish).map(answerOf);
    const rows = published.filter(({ id }) => !known.has(id));
    if (rows.length > 0) return { rows, next: Math.max(before.length + rows.length, offset) };
    if (feeds.every(({ taskId }) => passed.has(taskId))) return { rows, next: undefined };
    for (const { taskId } of feeds) passed.add(taskId);
    offset += sentCount;
  }
}

function answerOf({ taskId, title, createdAt, thumbnailUrl = "", result = "" }: DiscoverFeed): PublishedAnswer {
  const id = taskId.slice(taskId.indexOf(":") + 1);
  return { id, title, createdAt, thumbnailUrl, excerpt: stripMarkdownForPreview(result) };
}
