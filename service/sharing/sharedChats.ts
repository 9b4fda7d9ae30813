/*
 * Shares chosen messages of a conversation and shows them as a page. create_share needs a session,
 * gathers the messages and stores them under a random id; the page needs only that id, so whoever
 * has the link can read it. Each message becomes Html by way of message, which turns to file for
 * uploads and to answer for replies, and withPictures then puts the service's own pictures into
 * the finished content.
 */
import { spellOutArtifacts } from "../../src/chat/artifacts/writtenArtifacts";
import { isImageFile } from "../../src/data/records/fileType";
import { copiedReply } from "../../src/ui/reply/copiedReply";
import type { Calls } from "../Call";
import { UserConversation } from "../chat/UserConversation";
import { envelope, Refusal, refusalCode } from "../envelope";
import { type Fields, isFields, object, text, texts } from "../fields";
import { type Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import type { ChatItem, State } from "../State";
import { signedInUser } from "../sessions";
import { markdown } from "./markdown";
import { withPictures } from "./withPictures";

/** A copy, so that what is said later doesn't appear. */
interface SharedChat {
  readonly title: string;
  readonly userName: string;
  /**
   * In the order in which item_ids named them, which is also the order on the page.
   */
  readonly items: readonly ChatItem[];
}

const sharedChats = (state: State) => state.table<SharedChat>("sharedChats");

export const sharedChatCalls: Calls = {
  "POST /chat_share/create_share": (call) => {
    const { state } = call.service;
    const user = signedInUser(call);
    const id = text(call.body, "conversation_id");
    const conversation = new UserConversation(state, user, id);
    // One unknown id refuses the whole share, and nothing has been stored by then.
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
  "GET /share/chat": async ({ service, query, response }) => {
    const chat = sharedChats(service.state).get(query.get("shareId") ?? "");
    if (!chat) {
      response.statusCode = 404;
      return pageLayout("This conversation doesn't exist", html`<p>Its link may be incomplete.</p>`);
    }
    const { title, userName, items } = chat;
    const content = html`<p>Shared by ${userName}</p>${items.map(message)}`;
    return pageLayout(title || "A conversation", await withPictures(content, service), "reading");
  },
};

function message({ item_type, data }: ChatItem): Html {
  if (item_type === "question") {
    return html`${fieldsIn(data.file_infos).map(file)}<section class="question">${String(data.content ?? "")}</section>`;
  }
  // Where several bots answered, each entry holds its answer under data. Without such entries the
  // message's own data is the one answer.
  const compared = fieldsIn(data.compare_payload).map((answer) => object(answer, "data"));
  return html`<section>${(compared.length ? compared : [data]).map(answer)}</section>`;
}

/**
 * What isn't a list counts as an empty one, and entries that fail isFields are dropped, so callers
 * can map the result without checks.
 */
const fieldsIn = (list: unknown): Fields[] => (Array.isArray(list) ? list.filter(isFields) : []);

function file({ file_url, file_name, file_type }: Fields): Html {
  const content = isImageFile({ fileType: String(file_type) }) ? picture(file_url) : html`${String(file_name ?? "")}`;
  return html`<section class="question">${content}</section>`;
}

/**
 * src has to follow img at once, here and in the pictures of markdown, because withPictures finds
 * the addresses by that spelling.
 */
const picture = (address: unknown) => html`<img src="${String(address)}" alt="">`;

/** With the bot's name where several bots answered, and with what the answer has drawn. */
function answer({ at_bot_info, agent_status, content }: Fields): Html {
  const name = isFields(at_bot_info) ? html`<h2>${String(at_bot_info.name ?? "")}</h2>` : html``;
  // Steps of other types leave nothing in the page.
  const steps = fieldsIn(agent_status).map(({ type, text: told, metadata }) => {
    if (type === "draw_img_result" && isFields(metadata)) return picture(metadata.image_url);
    // A mind map's text is JSON, and its md field is read as Markdown.
    return type === "mind_map" ? markdown(String(JSON.parse(String(told)).md ?? "")) : html``;
  });
  return html`${name}${steps}${markdown(spellOutArtifacts(copiedReply(String(content ?? ""))))}`;
}
