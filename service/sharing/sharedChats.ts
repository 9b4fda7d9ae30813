import { copiedReply } from "../../src/ui/reply/copiedReply";
import type { Calls } from "../Call";
import { UserConversation } from "../chat/UserConversation";
import { envelope, Refusal, refusalCode } from "../envelope";
import { isFields, object, text, texts } from "../fields";
import { type Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import type { ChatItem, State } from "../State";
import { signedInUser } from "../sessions";
import { markdown } from "./markdown";

/** A copy, so that what is said later doesn't appear. */
interface SharedChat {
  readonly title: string;
  readonly userName: string;
  readonly items: readonly ChatItem[];
}

const sharedChats = (state: State) => state.table<SharedChat>("sharedChats");

export const sharedChatCalls: Calls = {
  "POST /chat_share/create_share": (call) => {
    const { state } = call.service;
    const user = signedInUser(call);
    const id = text(call.body, "conversation_id");
    const conversation = new UserConversation(state, user, id);
    const items = texts(call.body, "item_ids").map((itemId) => {
      const item = conversation.item(itemId);
      if (!item) throw new Refusal(refusalCode.notFound, `There is no message ${itemId}`);
      return item;
    });
    if (items.length === 0) throw new Refusal(refusalCode.badRequest, "There is nothing to share");
    const { title, chat_bot_uid } = conversation.record;
    const shareId = crypto.randomUUID();
    const userName = user.name ?? "";
    sharedChats(state).set(shareId, { title, userName, items });
    return envelope({
      bot_uid: chat_bot_uid,
      conversation_id: id,
      created_at: new Date().toISOString(),
      item_ids: items.map(({ item_id }) => item_id),
      permission: "public",
      s3_url: "",
      share_id: shareId,
      title,
      user_info: { avatar: "", user_id: user.id, username: userName },
    });
  },
};

export const sharedChatPages: Calls = {
  "GET /share/chat": ({ service, query, response }) => {
    const chat = sharedChats(service.state).get(query.get("shareId") ?? "");
    if (!chat) {
      response.statusCode = 404;
      return pageLayout("This conversation doesn't exist", html`<p>Its link may be incomplete.</p>`);
    }
    const { title, userName, items } = chat;
    const messages = items.map((item) => message(item));
    return pageLayout(title || "A conversation", html`<p>Shared by ${userName}</p>${messages}`, "reading");
  },
};

function message({ item_type, data }: ChatItem): Html {
  if (item_type === "question") return html`<section class="question">${String(data.content ?? "")}</section>`;
  const compared = Array.isArray(data.compare_payload) ? data.compare_payload.filter(isFields) : undefined;
  const answers = compared?.map((answer) => object(answer, "data")) ?? [data];
  return html`<section>${answers.map(({ content }) => markdown(copiedReply(String(content ?? ""))))}</section>`;
}
