/*
 * Describes a search as the service sends it, and the calls that list searches, delete one or
 * delete all.
 */
import { lenientIsoTime } from "../../data/records/isoTime";
import { listById, sentCount } from "../../data/records/listById";
import { flag, integer, keyed, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** A search that the user has made. */
export const SearchSession = record("SearchSession", {
  uid: optional(text),
  title: optional(text),
  lastMessage: optional(text),
  updatedAt: optional(lenientIsoTime),
  /** The search agent answered it, in the run `oldVersionConvId`. */
  oldVersion: optional(flag),
  oldVersionConvId: optional(text),
});
export type SearchSession = RecordOf<typeof SearchSession>;

/**
 * `sentCount` is taken from the same `sessions` key of the reply. The next offset is reckoned from
 * it, not from the number of rows.
 */
export const listSessions = serviceCall("POST", "/search/list_sessions", {
  fields: { limit: integer, offset: integer },
  reply: record("SearchSessionList", {
    sessions: optional(listById("uid", SearchSession)),
    sentCount: keyed("sessions", sentCount),
    total: optional(integer),
  }),
});
export const clearAllSessions = serviceCall("POST", "/search/clear_all_sessions", { fields: {} });
/**
 * Callers pass the `uid` here or, for a search without one, the id of its run.
 */
export const deleteSession = serviceCall("POST", "/search/delete_session", { fields: { sessionId: text } });
