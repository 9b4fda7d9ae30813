/*
 * Describes the request for a page of published searches and the records its reply is read into.
 */
import { lenientIsoTime } from "../../data/records/isoTime";
import { listById, sentCount } from "../../data/records/listById";
import { flag, integer, keyed, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** A search that somebody has published. */
export const DiscoverFeed = record("DiscoverFeed", {
  createdAt: lenientIsoTime,
  publish: optional(flag),
  taskId: text,
  lang: text,
  title: text,
  thumbnailUrl: optional(text),
  result: optional(text),
  viewCount: optional(integer),
});
/**
 * Shares its name with the record above, so one import serves as both reader and type.
 */
export type DiscoverFeed = RecordOf<typeof DiscoverFeed>;

/**
 * `sentCount` is read from the key `feeds` as well. `PublishedAnswers` moves its offset on by it,
 * not by the length of `feeds`.
 */
export const discoverFeeds = serviceCall("GET", "/agent/search_agent_discover_feeds", {
  fields: { offset: integer, limit: integer, isNew: flag },
  wholeReply: record("DiscoverFeedList", {
    feeds: listById("task_id", DiscoverFeed),
    sentCount: keyed("feeds", sentCount),
    /** Nobody reads it: services count what they like. */
    total: optional(integer),
  }),
});
