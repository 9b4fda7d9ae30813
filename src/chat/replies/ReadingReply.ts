import type { MessageData } from "../../data/records/MessageContent";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import type { OpenConversation } from "../OpenConversation";
import type { ChatStreamItem } from "./ChatStreamItem";
import { TextReply } from "./TextReply";

/** What the service writes about a page. It doesn't keep that by itself, so it gets it back with all that was before. */
export class ReadingReply extends TextReply {
  readonly #store = services.chatItemStore;
  readonly #conversation: OpenConversation;
  readonly #before: () => readonly MessageData[];
  readonly #onComplete: (() => void) | undefined;
  #isStopped = false;

  constructor(
    conversation: OpenConversation,
    message: MessageData,
    ask: () => ChatStream<ChatStreamItem>,
    before: () => readonly MessageData[],
    onComplete?: () => void,
  ) {
    super(conversation, message, ask);
    this.#conversation = conversation;
    this.#before = before;
    this.#onComplete = onComplete;
  }

  override async start(): Promise<void> {
    await super.start();
    if (this.error && !this.hasText) await this.#store.removeMessages([this.replyId]);
  }

  override stop(): void {
    this.#isStopped ||= !this.isFinished;
    super.stop();
  }

  override updateConversation(): void {
    this.#conversation.sync([...this.#before(), ...this.messages]);
    super.updateConversation();
    if (!this.#isStopped) this.#onComplete?.();
  }
}
