import type { CompareBotData } from "../../../data/records/ChatItemData";
import type { CompareMessageData, MessageData } from "../../../data/records/MessageContent";
import {
  isStop,
  type MessageError,
  messageErrorText,
  sentErrorText,
  stopError,
  streamError,
} from "../../../data/records/MessageError";
import { comparePayloadOf } from "../../../data/records/messageParts";
import { logError, logInfo } from "../../../foundation/log/logger";
import type { ChatStream } from "../../../foundation/requests/StreamingApiClient";
import { onNextFrame } from "../../../platform/frames";
import { lifeCycle } from "../../../platform/lifeCycle";
import type { OpenConversation } from "../../OpenConversation";
import type { ChatReply } from "../ChatReply";
import { type ChatStreamItem, isLastItem } from "../ChatStreamItem";
import { ReplyPartNotifier } from "../ReplyPartNotifier";
import { refusalIn } from "../refusalIn";

const tag = "CompareBotsStreamTextNotifier";

interface CompareReplyOptions {
  /** Holds an empty answer for each bot. */
  readonly message: CompareMessageData;
  /** Asks the bot whose answer stands at this place. */
  readonly ask: (index: number) => ChatStream<ChatStreamItem>;
  /** All that was said before, down to the question. */
  readonly before: readonly MessageData[];
}

/** The answers of several bots to one question. All are written at once, and each ends by itself. */
export class CompareReply implements ChatReply {
  readonly replyId: string;
  readonly #conversation: OpenConversation;
  readonly #ask: CompareReplyOptions["ask"];
  readonly #before: readonly MessageData[];
  readonly #part: ReplyPartNotifier<CompareMessageData>;
  readonly #streams: ChatStream<ChatStreamItem>[] = [];
  /** Of the answers that have one, by their places. */
  readonly #errors = new Map<number, MessageError>();
  /** As they have arrived. */
  #answers: readonly CompareBotData[];
  /** As the screen has them. With each frame it gets one that has grown, in turn, so that no frame takes long. */
  #shown: readonly CompareBotData[];
  #lastShown = 0;
  #cancelFrame?: () => void;
  isFinished = false;
  error: MessageError | undefined;

  constructor(conversation: OpenConversation, { message, ask, before }: CompareReplyOptions) {
    this.#conversation = conversation;
    this.#ask = ask;
    this.#before = before;
    this.replyId = message.co.itemId ?? "";
    this.#answers = comparePayloadOf(message).map((answer) => ({ ...answer, generating: true }));
    this.#shown = this.#answers;
    this.#part = new ReplyPartNotifier(this.#withShown(message));
  }

  /** Resolves when every bot has ended and the service has the answers. */
  async start(): Promise<void> {
    logInfo(tag, `start listen, compareBotData: ${this.#answers.map(({ data }) => data.atBotInfo.uid)}`);
    // A hidden page can end at any time.
    const stopWatching = lifeCycle.state.subscribe((state) => {
      if (state === "resumed" || this.isFinished) return;
      this.#show(this.#answers);
      void this.#part.save();
    });
    await Promise.all(this.#answers.map((_, index) => this.#readAnswer(index)));
    this.#finish(this.#errors.size === this.#answers.length ? this.#errors.get(0) : undefined);
    stopWatching();
    this.#conversation.sync([...this.#before, this.#part.message]);
  }

  stop(): void {
    logInfo(tag, "cancel all");
    for (const index of this.#answers.keys()) this.#end(index, stopError());
    this.#finish(stopError());
    for (const stream of this.#streams) stream.cancel();
  }

  updateConversation(): void {
    void this.#conversation.generateTitle();
  }

  async #readAnswer(index: number): Promise<void> {
    if (this.isFinished) return;
    const stream = this.#ask(index);
    this.#streams.push(stream);
    let content = "";
    for await (const { item, error } of stream) {
      if (!item) return this.#end(index, refusalIn(error) ?? streamError());
      if (item.text) {
        content += item.text;
        this.#errors.delete(index); // it goes on after all
        this.#change(index, { content, type: "text", errorMsg: undefined });
      }
      if (item.error) this.#end(index, item.error); // further text may follow all the same
      if (isLastItem(item)) break;
    }
    this.#end(index, content ? undefined : streamError());
  }

  /** What an answer has stays. One that was stopped within its text is a normal answer. */
  #end(index: number, error?: MessageError): void {
    const { generating, data, itemId } = this.#answers[index]!;
    if (!generating) return;
    if (!error || (isStop(error) && data.content !== "")) {
      logInfo(tag, `process stream finished. bot: ${data.atBotInfo.uid} task: ${itemId}`);
      this.#change(index, {}, false);
      return;
    }
    const log = isStop(error) ? logInfo : logError;
    log(tag, `process stream error. bot: ${data.atBotInfo.uid} task: ${itemId}, error: ${messageErrorText(error)}`);
    this.#errors.set(index, error);
    const errorMsg = sentErrorText(error);
    this.#change(index, { type: "error", errorMsg, content: data.content || errorMsg }, false);
  }

  #change(changed: number, data: Partial<CompareBotData["data"]>, generating = true): void {
    if (this.isFinished) return;
    this.#answers = this.#answers.map((answer, index) =>
      index === changed ? { ...answer, generating, data: { ...answer.data, ...data } } : answer,
    );
    this.#cancelFrame ??= onNextFrame(() => this.#showNext());
  }

  #showNext(): void {
    const count = this.#answers.length;
    const inTurn = this.#answers.map((_, index) => (this.#lastShown + 1 + index) % count);
    const next = inTurn.find((index) => this.#shown[index] !== this.#answers[index]) ?? 0;
    this.#lastShown = next;
    this.#show(this.#shown.with(next, this.#answers[next]!));
    const isBehind = this.#shown.some((answer, index) => answer !== this.#answers[index]);
    if (isBehind) this.#cancelFrame = onNextFrame(() => this.#showNext());
  }

  #show(answers: readonly CompareBotData[]): void {
    this.#cancelFrame?.();
    this.#cancelFrame = undefined;
    this.#shown = answers;
    this.#part.update(this.#withShown(this.#part.message));
  }

  /** The first answer is also the message's own text, for apps that know no comparisons. */
  #withShown(message: CompareMessageData): CompareMessageData {
    const content = this.#shown[0]?.data.content ?? "";
    return { ...message, content: { ...message.content, content, comparePayload: this.#shown } };
  }

  #finish(error?: MessageError): void {
    if (this.isFinished) return;
    this.isFinished = true;
    this.error = error;
    this.#show(this.#answers);
    this.#part.finishReply(error);
  }
}
