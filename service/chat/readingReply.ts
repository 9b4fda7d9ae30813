import { plainAnswer } from "../Answer";
import { generalAnswers } from "../answers/generalAnswers";
import type { Calls } from "../Call";
import { optionalText, text } from "../fields";
import { signedInUser } from "../sessions";
import { streamAnswer } from "../streamAnswer";
import { UserConversation } from "./UserConversation";

export const readingReplyCalls: Calls = {
  /** Writes anew what was said about a page. The earlier text goes; the client sends the new one once it is complete. */
  "POST /task/stream_reading_reply": async (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    for (const name of ["language", "task_id"]) text(body, name);
    const conversation = new UserConversation(service.state, user, text(body, "conversation_id"));
    const parentId = optionalText(body, "parent_item_id");
    const answer = service.control.chooseAnswer(() => plainAnswer(generalAnswers[0]!("this page")));
    for (const { item_id, parent_item_id, data } of conversation.items) {
      if (parent_item_id === parentId && data.type === "read_enhance") conversation.deleteWithParts(item_id);
    }
    await streamAnswer(call, answer, { events: true });
  },
};
