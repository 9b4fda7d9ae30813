import { streamed } from "../Answer";
import { titleOf } from "../answers/topic";
import { object, text } from "../fields";
import { nameOfFiles } from "../fileReading";
import type { Generations } from "../generate";
import { UserConversation } from "./UserConversation";

export const titleGenerations: Generations = {
  gen_title: ({ service, body }, user) => {
    const conversation = new UserConversation(service.state, user, text(object(body, "data"), "conversation_id"));
    const question = conversation.items.find(({ item_type }) => item_type === "question");
    const { content, ...data } = question?.data ?? {};
    const title = content ? titleOf(String(content)) : nameOfFiles(data) || titleOf("");
    conversation.change({ title });
    return { parts: [...streamed(title), { text: "", finished: true }] };
  },
};
