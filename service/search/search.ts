/*
 * Serves the published questions page by page, and completes what somebody is typing from their
 * own searches and the published ones. Both calls refuse whoever has no valid session before they
 * do anything else. Neither changes the stored searches, which the answers page writes.
 */
import { setTimeout as wait } from "node:timers/promises";
import type { Calls } from "../Call";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { text } from "../fields";
import { exampleAddress } from "../gallery/examples";
import { signedInUser } from "../sessions";
import { searches } from "../sites/answersPages";
import { publishedSearches } from "./publishedSearches";

const hour = 3_600_000;
const mostTerms = 25;

export const searchCalls: Calls = {
  "GET /agent/search_agent_discover_feeds": (call) => {
    signedInUser(call);
    const { query, service, request } = call;
    const [offset, limit] = [Number(query.get("offset") ?? Number.NaN), Number(query.get("limit") ?? Number.NaN)];
    // A missing offset becomes NaN, which fails the comparison, so it is refused like a negative
    // one.
    if (!(offset >= 0 && limit > 0) || query.get("is_new") !== "true") {
      throw new Refusal(refusalCode.badRequest, "offset, limit and is_new are needed");
    }
    const all = publishedSearches(String(request.headers["x-client-locale"]));
    const feeds = all.slice(offset, offset + limit).map(({ id, question, answer }, index) => {
      // Counted over the whole list, so the same fields are left out on whichever page an entry
      // comes. At offset 10 the first has place 10, and its task_id lacks the prefix.
      const place = offset + index;
      return {
        task_id: place % 11 === 10 ? id : `search:${id}`,
        title: question,
        lang: id.split("-")[0],
        created_at: new Date(Date.now() - (place + 1) * 7 * hour).toISOString(),
        ...(place % 17 !== 16 && { publish: true }),
        ...(place % 7 !== 6 && { thumbnail_url: exampleAddress(service.appOrigin, place) }),
        ...(place % 23 !== 22 && { result: answer }),
        view_count: 7 * place,
      };
    });
    return { ...ok, feeds, total: all.length };
  },

  /** What others have asked, and what this person has. The less there is to go by the longer it takes. */
  "POST /search/query_complete": async (call) => {
    const { uid } = signedInUser(call);
    const typed = text(call.body, "query").toLowerCase();
    // 600 ms for an empty text, 100 ms for five letters.
    await wait(600 / (typed.length + 1));
    const own = [...searches(call.service.state).entries()].flatMap(([, { userUid, question }]) =>
      userUid === uid ? question : [],
    );
    const known = [...new Set([...own.reverse(), ...publishedSearches("en").map(({ question }) => question)])];
    const found = known.filter((question) => question.toLowerCase().includes(typed));
    const begins = (question: string) => Number(question.toLowerCase().startsWith(typed));
    // The sort is stable, so among equals the user's own questions stay before the published ones.
    found.sort((left, right) => begins(right) - begins(left));
    return envelope({ query_terms: found.slice(0, mostTerms) });
  },
};
