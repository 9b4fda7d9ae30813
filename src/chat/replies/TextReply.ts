import type { AgentStatusItem } from "../../data/records/AgentStatusItem";
import { digestOf } from "../../data/records/digestOf";
import type { MessageData, TextMessageData } from "../../data/records/MessageContent";
import { isStop, type MessageError, messageErrorText, stopError, streamError } from "../../data/records/MessageError";
import { AgentStatusType } from "../../foundation/enumerations";
import { logError, logInfo, logWarning } from "../../foundation/log/logger";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { loadArea, services } from "../../foundation/services";
import { onNextFrame } from "../../platform/frames";
import { lifeCycle } from "../../platform/lifeCycle";
import { newMessage } from "../newMessage";
import type { OpenConversation } from "../OpenConversation";
import type { ChatReply } from "./ChatReply";
import { type ChatStreamItem, isLastItem } from "./ChatStreamItem";
import { grownBy, thoughtOut } from "./growMessage";
import { ReplyPartNotifier } from "./ReplyPartNotifier";
import { refusalIn } from "./refusalIn";

/** How far the screen may be behind what has arrived, in ms. */
const longestDelay = 500;

interface ArrivedItem {
  readonly item: ChatStreamItem;
  readonly arrivedAt: number;
}

/** A streamed text from the request to its end: normally one message, more when the service parts it. */
export class TextReply implements ChatReply {
  readonly #conversation: OpenConversation;
  readonly #ask: () => ChatStream<ChatStreamItem>;
  readonly replyId: string;
  readonly #queue: ArrivedItem[] = [];
  #stream?: ChatStream<ChatStreamItem>;
  #draining?: Promise<void>;
  #part: ReplyPartNotifier<TextMessageData>;
  #partIsOver = false;
  #touchesMemory = false;
  #finishedParts: readonly TextMessageData[] = [];
  isFinished = false;
  error: MessageError | undefined;

  /** The message is the empty one that the first words go to. */
  constructor(conversation: OpenConversation, message: MessageData, ask: () => ChatStream<ChatStreamItem>) {
    this.#conversation = conversation;
    this.#ask = ask;
    this.replyId = message.co?.itemId ?? "";
    this.#part = new ReplyPartNotifier(message as TextMessageData);
  }

  /** The newest message of the reply. */
  get message(): TextMessageData {
    return this.#part.message;
  }

  /** All that it consists of, oldest first. */
  get messages(): readonly TextMessageData[] {
    return [...this.#finishedParts, this.message];
  }

  get hasText(): boolean {
    return this.messages.some(({ message }) => message !== "");
  }

  /** Resolves when the reply has ended: finished, stopped, refused, cut off or silent for too long. */
  async start(): Promise<void> {
    this.#stream = this.#ask();
    // A hidden page can end at any time.
    const stopWatching = lifeCycle.state.subscribe((state) => {
      if (state === "resumed" || this.isFinished) return;
      this.#applyQueue();
      void this.#part.save();
    });
    const { isComplete, error } = await this.#readStream(this.#stream);
    if (!error) await this.#draining;
    this.#finish(error ?? (isComplete || this.hasText ? undefined : streamError()));
    stopWatching();
  }

  stop(): void {
    this.#finish(stopError());
    this.#stream?.cancel();
  }

  updateConversation(): void {
    const updatedAtMs = Date.now();
    const { botUid, isIncognito } = this.#conversation.record;
    this.#conversation.save({ updatedAtMs, digest: digestOf(this.message.message) });
    // Nothing tells later that there was a temporary chat.
    if (!isIncognito) void services.userBotsManager.updateBotLastMessage(botUid, updatedAtMs);
    void this.#conversation.generateTitle();
  }

  async #readStream(stream: ChatStream<ChatStreamItem>): Promise<{ isComplete: boolean; error?: MessageError }> {
    for await (const { item, error } of stream) {
      if (!item) {
        logError("message", "StreamingMessageNotifier get error", error);
        return { isComplete: false, error: refusalIn(error) ?? streamError() };
      }
      if (item.error) return { isComplete: false, error: item.error };
      this.#conversation.onItem?.(item);
      if (this.#conversation.record.isLocal) {
        logInfo("conversation", `markConversationNotLocal ${this.#conversation.record.id}`);
        this.#conversation.save({ isLocal: false });
      }
      this.#queue.push({ item, arrivedAt: performance.now() });
      this.#draining ??= this.#drainStreamQueue();
      if (isLastItem(item)) return { isComplete: true };
    }
    return { isComplete: false };
  }

  /** However unevenly the items come, the text grows with every frame, and each item is there in time. */
  async #drainStreamQueue(): Promise<void> {
    let lastFrame = performance.now();
    while (this.#queue.length > 0) {
      await new Promise<void>((resolve) => onNextFrame(resolve));
      const now = performance.now();
      const timeLeft = longestDelay - now + (this.#queue[0]?.arrivedAt ?? now);
      const framesLeft = Math.max(1, timeLeft / Math.max(1, now - lastFrame));
      this.#applyQueue(Math.ceil(this.#queue.length / framesLeft));
      lastFrame = now;
    }
    this.#draining = undefined;
  }

  #applyQueue(count = this.#queue.length): void {
    for (const { item } of this.#queue.splice(0, count)) {
      if (this.#partIsOver) this.#startPartialReply();
      this.#partIsOver = item.partialStart === true;
      if (!this.hasText && item.text) void services.reviewPromptManager.showReviewPromptIfDue();
      this.#part.update(grownBy(this.message, item));
      if (item.agentStatus) reportStep(item.agentStatus);
      this.#touchesMemory ||= item.agentStatus?.type === AgentStatusType.updateMemory;
    }
  }

  #startPartialReply(): void {
    const { itemId: parentItemId, ...item } = this.message.co ?? {};
    this.#part.finishReply();
    this.#finishedParts = this.messages;
    const next = newMessage({ ...item, itemId: `${this.replyId}-${this.#finishedParts.length}`, parentItemId });
    this.#part = new ReplyPartNotifier({ ...(next as TextMessageData), partial: true });
    void this.#conversation.addMessages([this.message]);
  }

  #finish(error?: MessageError): void {
    if (this.isFinished) return;
    this.#applyQueue();
    this.isFinished = true;
    this.error = isStop(error) && this.hasText ? undefined : error;
    if (error) logWarning("message", `onGenerationTextError ${messageErrorText(error)}`);
    // After a lost connection nobody knows how long it has thought: the phone may have slept for hours.
    if (!error || isStop(error)) this.#part.message = thoughtOut(this.message);
    this.#part.finishReply(error);
    if (this.#touchesMemory) void refreshMemory();
  }
}

/** Where its code can't be had now, the memory is fetched when the user looks at it. */
function refreshMemory(): Promise<void> {
  return loadArea("memory").then(
    () => services.tessorMemory.refresh(),
    () => {},
  );
}

/** By its name, as the events have it: "AgentStatusType.webSearch". */
function reportStep({ type }: AgentStatusItem): void {
  const [name] = Object.entries(AgentStatusType).find(([, value]) => value === type) ?? [];
  if (type === AgentStatusType.unknown || type === AgentStatusType.thinkingDetailStream) return;
  services.eventTracker.reportEvent("chat_message_agent_status_show", { type: `AgentStatusType.${name}` });
}
