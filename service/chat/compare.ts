import { type Answer, streamed } from "../Answer";
import { answerTo } from "../answers/answerTo";
import { topicOf } from "../answers/topic";
import type { Calls } from "../Call";
import { ok, Refusal, refusalCode } from "../envelope";
import { object, objects, optionalText, text } from "../fields";
import { signedInUser } from "../sessions";
import { streamAnswer } from "../streamAnswer";
import { UserConversation } from "./UserConversation";

export class CompareScript {
  /** What single bots answer, by their uids, when several are asked the same. */
  answers: Readonly<Record<string, Partial<Answer>>> = {};
}

/** How each bot begins, so that one can tell whose answer it is. */
const voices: Readonly<Record<string, (topic: string) => string>> = {
  genius: (topic) => `Let me work through “${topic}” step by step.`,
  "quick-notes": (topic) => `**${topic}**, in short:`,
  "code-companion": (topic) => `I would treat “${topic}” like a program: small parts, each of them tried by itself.`,
  "language-partner": (topic) => `Nice subject! How would you say “${topic}” in the language that you learn?`,
  "trip-planner": (topic) => `Picture “${topic}” as a journey: where do we set out, and where is lunch?`,
};

/** In which weather each bot draws. */
const weathers = ["at sunset", "at night", "in the snow", "in autumn", "in summer"];

/** Every bot has another one of the prepared answers behind its own first words. */
function answerOf(botUid: string, question: string, origin: string): Answer {
  const place = Object.keys(voices).indexOf(botUid);
  const wish = /\bdraw/i.test(question) ? `${question}, ${weathers[place] ?? ""}` : question;
  const answer = answerTo(wish, { earlierReplies: place + 1, appOrigin: origin });
  const opening = voices[botUid]?.(topicOf(question) || question);
  return { ...answer, parts: [...(opening ? streamed(`${opening}\n\n`) : []), ...answer.parts.map(asText)] };
}

/** Answers stand side by side as texts, so a drawn picture is part of its text. */
function asText(part: Answer["parts"][number]): Answer["parts"][number] {
  const status = typeof part === "object" && "agent_status" in part ? part.agent_status : undefined;
  if (status?.type !== "draw_img_result") return part;
  return { text: `![A drawing](${(status.metadata as { image_url: string }).image_url})\n\n` };
}

export const compareCalls: Calls = {
  /** One bot's answer to a question. Nothing of it is kept: the client sends it once all bots have answered. */
  "POST /custom_bot/compare_chat": async (call) => {
    const { service, body } = call;
    signedInUser(call);
    for (const name of ["language", "locale", "task_uid"]) text(body, name);
    if (text(body, "task_type") !== "chat") throw new Refusal(refusalCode.badRequest, "This is no comparison");
    object(body, "tool_data");
    const data = object(body, "data");
    text(data, "conversation_id");
    const [item] = objects(data, "items");
    const question = object(item ?? {}, "data");
    const botUid = text(object(question, "at_bot_info"), "uid");
    const given = service.control.of(CompareScript).answers[botUid];
    const answer = { ...answerOf(botUid, String(question.content ?? ""), service.url), ...given };
    await streamAnswer(call, answer, { events: true });
  },

  "POST /task/sync_chat_items": (call) => {
    const { service, body } = call;
    const conversation = new UserConversation(service.state, signedInUser(call), text(body, "conversation_id"));
    const items = objects(body, "items").map((item) => ({
      item_id: text(item, "item_id"),
      item_type: text(item, "item_type"),
      parent_item_id: optionalText(item, "parent_item_id") ?? "_root_",
      data: object(item, "data"),
    }));
    conversation.open(optionalText(body, "bot_uid") ?? "tessor");
    for (const item of items) conversation.add(item);
    return ok;
  },
};
