/*
 * Stores a summary as the first messages of a conversation and then opens a chat sheet on it.
 * `store` sends the messages to the service before it writes them on the device, and its result
 * decides whether the sheet opens.
 */
import { digestOf } from "../../../data/records/digestOf";
import type { ConversationEntity } from "../../../data/tables/coreTables";
import { currentAccount } from "../../../foundation/account";
import { AppBotUid, ChatItemCmdItemType } from "../../../foundation/enumerations";
import { loadArea, services } from "../../../foundation/services";
import { commonHandleRespError } from "../../../ui/commonHandleRespError";
import { coverWhile } from "../../../ui/overlay/showLoading";
import { ChatViewModel } from "../../ChatViewModel";
import { OpenConversation } from "../../OpenConversation";
import { showChatSheet } from "../../page/showChatSheet";
import { syncChatItems } from "../../requests/syncChatItems";
import { itemDataOf } from "../itemDataOf";
import { type SummaryHandoff, summaryMessages } from "./summaryMessages";

/** Opens a new conversation that begins with a summary. */
export async function continueSummaryInChat(
  handoff: SummaryHandoff,
  conversation = services.conversationRepository.createNewConversationEntity(
    AppBotUid.persona,
    services.temporaryChat.isOn,
  ),
): Promise<void> {
  // Taken before the wait, so that the check below concerns the account that began this, even if
  // another one is current by then.
  const account = currentAccount.value;
  const areas = Promise.all((["bots", "config", "files", "voice"] as const).map(loadArea));
  // Storing and loading run side by side under one cover, and a failure of either rejects the
  // whole.
  const [stored] = await coverWhile(Promise.all([store(handoff, conversation), areas]));
  if (!stored || account.hasEnded) return;
  const chat = new ChatViewModel({ conversation: stored, scene: "browser" });
  chat.trackChatEvent("chat_detail_show");
  // The sheet isn't awaited, so the caller goes on while it's open. The chat lives until the
  // sheet's promise resolves.
  void showChatSheet(chat, { title: "Tessor", heightFactor: 0.8 }).then(() => chat.dispose());
}

/** Nothing of it stays when the service refuses it. A temporary conversation doesn't go there. */
async function store(
  handoff: SummaryHandoff,
  conversation: ConversationEntity,
): Promise<ConversationEntity | undefined> {
  const { id: conversationId, botUid, isIncognito } = conversation;
  const messages = summaryMessages(handoff, conversationId);
  // This comes before `addMessages`, so a refusal returns while the device has written nothing.
  if (!isIncognito) {
    const items = messages.map((message) => ({
      itemType: message.co!.itemType ?? ChatItemCmdItemType.reply,
      itemId: message.co!.itemId!,
      parentItemId: message.co!.parentItemId,
      summary: itemDataOf(message).content as string,
      data: itemDataOf(message),
    }));
    const { url: origin, title: originPageTitle } = handoff;
    const reply = await syncChatItems({ origin, originPageTitle, conversationId, botUid, items });
    if (commonHandleRespError(reply)) return undefined;
  }
  // This OpenConversation serves only to store the messages and make a title. The sheet gets the
  // record, and its ChatViewModel is disposed separately.
  const open = new OpenConversation(conversation);
  await open.addMessages(messages, {
    isLocal: isIncognito,
    updatedAtMs: Date.now(),
    digest: digestOf(handoff.summary),
    ...(handoff.kind === "pdfReading" && { extra: { infoData: { readingInfo: { type: "pdf" } } } }),
  });
  const stored = open.record;
  // The title may take longer than the caller should wait. `finally` disposes of the conversation
  // whether or not the title succeeds, and not before it's done.
  void open.generateTitle().finally(() => open.dispose());
  return stored;
}
