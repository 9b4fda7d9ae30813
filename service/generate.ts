/*
 * Answers one call by handing it to the generator registered for its `task_type` and streaming
 * what that returns. The generators are passed in, so a new kind of generation needs an entry
 * there and no change here.
 */
import type { Answer } from "./Answer";
import type { Call, Calls } from "./Call";
import { Refusal, refusalCode } from "./envelope";
import { text } from "./fields";
import type { User } from "./State";
import { signedInUser } from "./sessions";
import { streamAnswer } from "./streamAnswer";

/** What "/generate/gen" writes, by `task_type`. */
export type Generations = Readonly<Record<string, (call: Call, user: User) => Answer>>;

export const generationCalls = (generations: Generations): Calls => ({
  "POST /generate/gen": async (call) => {
    const user = signedInUser(call);
    // The values are dropped: these fields are read only for the check that `text` makes.
    for (const name of ["task_uid", "language", "locale"]) text(call.body, name);
    const type = text(call.body, "task_type");
    const generate = generations[type];
    // Thrown before streaming starts, so an unknown type gets a refusal and not a broken stream.
    if (!generate) throw new Refusal(refusalCode.badRequest, `The local service can't generate "${type}"`);
    await streamAnswer(call, generate(call, user), { events: false });
  },
});
