import type { TextMessageData } from "../data/records/MessageContent";
import type { MessageError } from "../data/records/MessageError";
import { textMessageDataInit } from "../data/records/messageDataInit";
import { logError, logWarning } from "../foundation/log/logger";
import { ApiCodeException } from "../foundation/requests/ApiClient";
import type { ChatStream } from "../foundation/requests/StreamingApiClient";
import { onNextFrame } from "../platform/frames";
import { lifeCycle } from "../platform/lifeCycle";
import type { ChatStreamItem } from "./ChatStreamItem";
import { isStop, messageErrorText, stopError, streamError } from "./messageErrors";
import { newChatItem } from "./newChatItem";
import { ReplyPartNotifier } from "./ReplyPartNotifier";

interface ReplyListener {
  /** Hears of each item as it arrives, before it shows. */
  onItem(item: ChatStreamItem): void;
  /** The reply goes on in a further message, which must be stored. */
  onFurtherMessage(message: TextMessageData): void;
}

/** A reply from the request to its end: normally one message, more when the service parts it. */
export class StreamingMessageNotifier {
  readonly #listener: ReplyListener;
  /** The item id of the reply's first message. */
  readonly replyId: string;
  readonly #queue: ChatStreamItem[] = [];
  #stream?: ChatStream<ChatStreamItem>;
  #draining?: Promise<void>;
  #part: ReplyPartNotifier;
  #partIsOver = false;
  #furtherMessages = 0;
  isFinished = false;
  /** Why the reply failed. One that was stopped after its first words hasn't. */
  error?: MessageError;

  constructor(message: TextMessageData, listener: ReplyListener) {
    this.#listener = listener;
    this.replyId = message.co?.itemId ?? "";
    this.#part = new ReplyPartNotifier(message);
  }

  /** The newest message of the reply. */
  get message(): TextMessageData {
    return this.#part.message;
  }

  get #hasText(): boolean {
    return this.#furtherMessages > 0 || this.message.message !== "";
  }

  /** Resolves when the reply has ended: finished, stopped, refused, cut off or silent for too long. */
  async attachReplyStream(stream: ChatStream<ChatStreamItem>): Promise<void> {
    this.#stream = stream;
    // A hidden page can end at any time.
    const stopWatching = lifeCycle.state.subscribe((state) => {
      if (state === "resumed" || this.isFinished) return;
      this.#applyQueue();
      void this.#part.save();
    });
    const { isComplete, error } = await this.#readStream(stream);
    if (!error) await this.#draining;
    this.#finish(error ?? (isComplete || this.#hasText ? undefined : streamError()));
    stopWatching();
  }

  stopStreamingMessage(): void {
    this.#finish(stopError());
    this.#stream?.cancel();
  }

  async #readStream(stream: ChatStream<ChatStreamItem>): Promise<{ isComplete: boolean; error?: MessageError }> {
    for await (const { item, error } of stream) {
      if (!item) {
        logError("message", "StreamingMessageNotifier get error", error);
        return { isComplete: false, error: refusalIn(error) ?? streamError() };
      }
      this.#listener.onItem(item);
      if (item.error) return { isComplete: false, error: item.error };
      this.#queue.push(item);
      this.#draining ??= this.#drainStreamQueue();
      if (item.finished) return { isComplete: true };
    }
    return { isComplete: false };
  }

  /** However fast the items come, the text grows by one a frame. */
  async #drainStreamQueue(): Promise<void> {
    while (this.#queue.length > 0) {
      await new Promise<void>((resolve) => onNextFrame(resolve));
      this.#applyStreamItem(this.#queue.shift());
    }
    this.#draining = undefined;
  }

  #applyQueue(): void {
    for (const item of this.#queue.splice(0)) this.#applyStreamItem(item);
  }

  #applyStreamItem(item: ChatStreamItem | undefined): void {
    if (!item) return;
    if (this.#partIsOver) this.#startPartialReply();
    this.#partIsOver = item.partialStart === true;
    this.#part.applyStreamItem(item);
  }

  #startPartialReply(): void {
    const { co, sender, atBotInfo, chatModel, useModel } = this.message;
    this.#furtherMessages += 1;
    const itemId = `${this.replyId}-${this.#furtherMessages}`;
    const { itemId: parentItemId, conversationId, itemType, data, userId } = co ?? {};
    const nextCo = newChatItem({ itemId, parentItemId, conversationId, itemType, data, userId });
    const next = textMessageDataInit({ sender, message: "", partial: true, atBotInfo, chatModel, co: nextCo });
    this.#part.finishReply();
    this.#part = new ReplyPartNotifier({ ...next, useModel });
    this.#listener.onFurtherMessage(this.message);
  }

  #finish(error?: MessageError): void {
    if (this.isFinished) return;
    this.#applyQueue();
    this.isFinished = true;
    this.error = isStop(error) && this.#hasText ? undefined : error;
    if (error) logWarning("message", `onGenerationTextError ${messageErrorText(error)}`);
    this.#part.finishReply(error);
  }
}

/** What the service says when it refuses a request as a whole. */
function refusalIn(error: unknown): MessageError | undefined {
  const { cause } = error as Error;
  return cause instanceof ApiCodeException ? { code: cause.code, msg: cause.msg } : undefined;
}
