/*
 * Finds a title for a conversation, stores it there, and returns it as streamed parts that end
 * with an empty, finished one.
 */
import { streamed } from "../Answer";
import { titleOf } from "../answers/topic";
import { object, text } from "../fields";
import { nameOfFiles } from "../fileReading";
import type { Generations } from "../generate";
import { summarisedPage } from "../reading/readPage";
import { UserConversation } from "./UserConversation";

export const titleGenerations: Generations = {
  gen_title: ({ service, body }, user) => {
    const conversation = new UserConversation(service.state, user, text(object(body, "data"), "conversation_id"));
    const question = conversation.items.find(({ item_type }) => item_type === "question");
    // A conversation that goes on from a summary may have no question yet. It begins with a link.
    const { content, ...data } = (question ?? conversation.items.find(({ data }) => data.content))?.data ?? {};
    // A Markdown link is reduced to its label: "[Tea](page)" becomes "Tea".
    const words = String(content ?? "").replace(/\[(.*)\]\(.*\)/, "$1");
    // A summarised page goes before the words, and the words before the names of files. If all are
    // empty, titleOf decides what an empty text is called.
    const title = summarisedPage(conversation.items) || (words ? titleOf(words) : nameOfFiles(data) || titleOf(""));
    conversation.change({ title });
    return { parts: [...streamed(title), { text: "", finished: true }] };
  },
};
