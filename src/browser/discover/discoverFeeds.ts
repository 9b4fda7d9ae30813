import { type Codec, flag, integer, list, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** In ms. */
const time: Codec<number> = {
  read: (json) => Date.parse(text.read(json)) || 0,
  write: (value) => new Date(value).toISOString(),
};

/** A search that somebody has published. */
export const DiscoverFeed = record("DiscoverFeed", {
  createdAt: time,
  publish: optional(flag),
  taskId: text,
  lang: text,
  title: text,
  thumbnailUrl: optional(text),
  result: optional(text),
  viewCount: optional(integer),
});
export type DiscoverFeed = RecordOf<typeof DiscoverFeed>;

export const discoverFeeds = serviceCall("GET", "/agent/search_agent_discover_feeds", {
  fields: { offset: integer, limit: integer, isNew: flag },
  wholeReply: record("DiscoverFeedList", { feeds: list(DiscoverFeed), total: integer }),
});
