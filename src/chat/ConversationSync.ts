import { parentItemIdOf } from "../data/records/ChatItem";
import type { MessageData } from "../data/records/MessageContent";
import type { ConversationEntity } from "../data/tables/coreTables";
import { currentAccount } from "../foundation/account";
import { ChatItemCmdItemType, MessageSender } from "../foundation/enumerations";
import { logError, logInfo } from "../foundation/log/logger";
import { inTime } from "../platform/inTime";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { itemDataOf } from "./replies/itemDataOf";
import { syncChatItems } from "./requests/syncChatItems";

/** How long a chat that opens waits for its messages to reach the service, in ms. */
const patience = 5000;

/** Gives the service messages that it hasn't kept by itself, such as compared answers or what was spoken. */
export class ConversationSync {
  readonly #account = currentAccount.value;
  readonly #running = new Map<string, Promise<boolean>>();

  /**
   * Sends these messages with all that was said before, as far as the service may lack it. Returns whether it has them.
   * Nothing of a temporary chat goes there. A failure needs no word: the next question brings along what is missing.
   */
  sync(conversation: ConversationEntity, messages: readonly MessageData[]): Promise<boolean> {
    const { id, isIncognito } = conversation;
    if (isIncognito) return Promise.resolve(false);
    const former = Promise.resolve(this.#running.get(id));
    const sending = former.then(() => !this.#account.hasEnded && send(conversation, messages));
    this.#running.set(id, sending);
    void sending.then(() => {
      if (this.#running.get(id) === sending) this.#running.delete(id);
    });
    return sending;
  }

  /** Resolves when the service has heard of what was sent last, or is too slow. */
  async settled(conversationId: string): Promise<void> {
    const sending = this.#running.get(conversationId);
    if (sending) await inTime(sending, patience);
  }
}

async function send(
  { id: conversationId, botUid, origin, originPageTitle }: ConversationEntity,
  messages: readonly MessageData[],
): Promise<boolean> {
  const items = messages.map((message) => ({
    itemType: message.sender === MessageSender.user ? ChatItemCmdItemType.question : ChatItemCmdItemType.reply,
    itemId: message.co?.itemId ?? "",
    parentItemId: parentItemIdOf(message.co),
    type: "",
    summary: message.co?.summary ?? "",
    data: { ...itemDataOf(message), conversation_id: conversationId },
  }));
  const reply = await syncChatItems({ origin, originPageTitle, conversationId, botUid, items });
  const hasFailed = commonHandleRespError(reply, false);
  if (hasFailed) logError("message", "syncChatItems error", reply.error);
  else logInfo("message", "syncChatItems success");
  return !hasFailed;
}
