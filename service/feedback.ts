/*
 * Keeps the users' ratings in the table "ratings" of the service's state. The first call stores a
 * rating and returns its number; the second needs that number to add a comment.
 */
import type { Calls } from "./Call";
import { ok, Refusal, refusalCode } from "./envelope";
import { flag, integer, text } from "./fields";
import { signedInUser } from "./sessions";

interface Rating {
  readonly userUid: string;
  readonly targetId: string;
  readonly like: boolean;
  readonly comment?: string;
}

export const feedbackCalls: Calls = {
  "POST /task/feedback_gen_result_v2": (call) => {
    const { service, body } = call;
    const ratings = service.state.table<Rating>("ratings");
    // Numbers count up from 1. They stay unique because no call here removes a rating.
    const id = ratings.entries().length + 1;
    // The field has to be there, but isn't kept.
    text(body, "target_type");
    ratings.set(String(id), {
      userUid: signedInUser(call).uid,
      targetId: text(body, "target_id"),
      like: flag(body, "like"),
    });
    return { ...ok, id };
  },

  "POST /task/comment_feedback_v2": (call) => {
    const { service, body } = call;
    const ratings = service.state.table<Rating>("ratings");
    const id = String(integer(body, "id"));
    const rating = ratings.get(id);
    // A missing rating and somebody else's get the same refusal.
    if (rating?.userUid !== signedInUser(call).uid)
      throw new Refusal(refusalCode.notFound, "This rating doesn't exist");
    text(body, "comment_type");
    ratings.set(id, { ...rating, comment: text(body, "comment") });
    return ok;
  },
};
