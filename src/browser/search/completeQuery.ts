/*
 * Asks the service how `query` might go on; `queryTerms` can be absent from a valid reply.
 */
import { list, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

export const completeQuery = serviceCall("POST", "/search/query_complete", {
  fields: { query: text },
  reply: record("QueryCompletion", { queryTerms: optional(list(text)) }),
});
