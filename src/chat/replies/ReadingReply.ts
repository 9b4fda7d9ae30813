import type { MessageData } from "../../data/records/MessageContent";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import type { OpenConversation } from "../OpenConversation";
import type { ChatStreamItem } from "./ChatStreamItem";
import { TextReply } from "./TextReply";

interface ReadingReplyOptions {
  /** All that was said before. */
  readonly before: () => readonly MessageData[];
  /** It is a further version of an answer. Without a single word it is taken away again. */
  readonly isAnother?: boolean;
  readonly onComplete?: () => void;
}

/** What the service writes about a page. It doesn't keep that by itself, so it gets it back with all that was before. */
export class ReadingReply extends TextReply {
  readonly #store = services.chatItemStore;
  readonly #conversation: OpenConversation;
  readonly #options: ReadingReplyOptions;
  #isStopped = false;

  constructor(
    conversation: OpenConversation,
    message: MessageData,
    ask: () => ChatStream<ChatStreamItem>,
    options: ReadingReplyOptions,
  ) {
    super(conversation, message, ask);
    this.#conversation = conversation;
    this.#options = options;
  }

  override async start(): Promise<void> {
    await super.start();
    if (this.#options.isAnother && this.error && !this.hasText) await this.#store.removeMessages([this.replyId]);
  }

  override stop(): void {
    this.#isStopped ||= !this.isFinished;
    super.stop();
  }

  override updateConversation(): void {
    this.#conversation.sync([...this.#options.before(), ...this.messages]);
    super.updateConversation();
    if (!this.#isStopped) this.#options.onComplete?.();
  }
}
