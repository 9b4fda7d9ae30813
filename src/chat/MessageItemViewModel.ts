import { parentItemIdOf } from "../data/records/ChatItem";
import type { MessageContent, MessageData } from "../data/records/MessageContent";
import { isStop, type MessageError, messageErrorText, stopError } from "../data/records/MessageError";
import { agentStatusList, messageError } from "../data/records/messageParts";
import type { MessageEntity } from "../data/tables/coreTables";
import { deepEquals } from "../foundation/deepEquals";
import { MessageSender, MessageType } from "../foundation/enumerations";
import { Notifier } from "../foundation/Notifier";
import { readSetting } from "../foundation/storage/readSetting";
import { copiedReply } from "../ui/reply/copiedReply";
import { rootId } from "./messageTree";
import { newItemId } from "./newMessage";
import { hapticTick } from "./replies/hapticTick";
import { ReplyPartNotifier } from "./replies/ReplyPartNotifier";

interface MessageVersions {
  /** Counted from 0. */
  readonly index: number;
  readonly count: number;
}

/** One message on the screen. A streamed item notifies the listeners of its row and nobody else. */
export class MessageItemViewModel extends Notifier {
  readonly #selectVersion: (index: number) => void;
  /** What writes the message, or wrote it while it was open here. It has newer text than the row that was read. */
  #reply?: ReplyPartNotifier;
  #entity: MessageEntity;
  #textLength = 0;
  #textUpdates = 0;
  readonly #turned = new Set<string>();
  /** The other versions of this question or answer, if there are any. */
  versions?: MessageVersions;

  /** A stored message is enough. Only a list can show other versions. */
  constructor(entity: MessageEntity, selectVersion: (index: number) => void = () => {}) {
    super();
    this.#entity = entity;
    this.#selectVersion = selectVersion;
    this.#reply = ReplyPartNotifier.find(entity.msgUid);
    const leaveReply = this.#reply?.subscribe(() => this.#followReply());
    if (leaveReply) this.onDispose(leaveReply);
  }

  /** The message's item id. It stays the same from the first moment on. */
  get id(): string {
    return this.#entity.msgUid;
  }

  get conversationId(): string {
    return this.#entity.talker;
  }

  /** The whole message. Its type tells the kind. */
  get content(): MessageContent {
    return this.#reply?.message ?? this.#entity.content;
  }

  /** Undefined for a kind of message that this version doesn't know. */
  get data(): MessageData | undefined {
    const { content } = this;
    return content.type === MessageType.unknown ? undefined : content;
  }

  get isFromUser(): boolean {
    return this.data?.sender === MessageSender.user;
  }

  /** What the bot said before the first question. */
  get isOpening(): boolean {
    return !this.isFromUser && parentItemIdOf(this.data?.co) === rootId;
  }

  /** The reply is being written: no menu yet, and a typing mark behind its text. */
  get isGenerating(): boolean {
    return this.#reply?.isFinished === false;
  }

  /** Nothing of the reply can be read yet. */
  get isWaiting(): boolean {
    return this.isGenerating && this.text === "";
  }

  /** The reply ended before its text did. */
  get isCutOff(): boolean {
    return !this.isGenerating && this.error !== undefined;
  }

  get text(): string {
    const { content } = this;
    if (content.type === MessageType.unknown) return content.fallbackMsg ?? "";
    if (!("message" in content)) return "";
    // The service keeps the error of a failed reply as its text.
    return content.message === this.error?.msg ? "" : content.message;
  }

  /** The text as it leaves the app: without the service's markers. */
  get copiedText(): string {
    return this.isFromUser ? this.text : copiedReply(this.text, this.isCutOff);
  }

  get error(): MessageError | undefined {
    return messageError({ content: this.content, extra: this.#entity.extra });
  }

  /** Why there is no answer, or only a part of it. A reply that the user stopped needs no word, unless it has no text. */
  get errorText(): string | undefined {
    const { content, error } = this;
    if (this.isFromUser || this.isGenerating) return undefined;
    if (error && !isStop(error)) return messageErrorText(error);
    if (content.type !== MessageType.qaText || content.message) return undefined;
    // Steps alone can be all that was asked for. A reply without anything was stopped, if only by the end of the app.
    return error || !agentStatusList(content).length ? stopError().msg : undefined;
  }

  /** Whether the reader has folded or unfolded a part of the message, against its usual state. */
  isTurned(part: string): boolean {
    return this.#turned.has(part);
  }

  turn(part: string): void {
    if (!this.#turned.delete(part)) this.#turned.add(part);
    this.notifyListenersSafely();
  }

  /** Shows another version and what follows it. */
  showVersion(index: number): void {
    this.#selectVersion(index);
  }

  /** The same message with other words. It stands in no conversation. */
  withText(message: string): MessageItemViewModel {
    const { content } = this;
    const edited = "message" in content ? { ...content, message } : content;
    return new MessageItemViewModel({ ...this.#entity, msgUid: newItemId(), content: edited });
  }

  updateMessageModel(entity: MessageEntity, versions: MessageVersions | undefined): void {
    const former = [this.content, this.error, this.versions];
    // While a reply is written, its row on the device lags behind. A row that was read after its end is complete.
    if (entity !== this.#entity && !ReplyPartNotifier.find(this.id)) this.#reply = undefined;
    this.#entity = entity;
    this.versions = versions;
    if (!deepEquals(former, [this.content, this.error, versions])) this.notifyListenersSafely();
  }

  #followReply(): void {
    const { text } = this;
    if (!this.isGenerating) hapticTick(2);
    else if (text.length > this.#textLength) this.#tickWithText(text.slice(this.#textLength));
    this.#textLength = text.length;
    this.notifyListenersSafely();
  }

  /** A line end that is spelt out, as in code, always ticks. */
  #tickWithText(added: string): void {
    const updates = ++this.#textUpdates;
    const gap = readSetting("vibrateTextGap");
    if (updates === 1 || updates % gap === 0 || added.includes("\\n")) hapticTick();
  }
}
