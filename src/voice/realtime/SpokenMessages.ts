import { newMessage } from "../../chat/newMessage";
import { OpenConversation } from "../../chat/OpenConversation";
import { newOpening } from "../../chat/replies/newOpening";
import { digestOf } from "../../data/records/digestOf";
import type { MessageData } from "../../data/records/MessageContent";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { currentAccount } from "../../foundation/account";
import { ChatItemCmdItemType, MessageSender } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";

/** How long new words may stay in memory only, in ms. A page that is left can't store them any more. */
const longestUnsaved = 500;
/** How long the last words may take after the talk, in ms. */
const patience = 3000;
/** The id of a turn that the user is still speaking. It gets its own when it ends. */
const unnamed = "unnamed";

interface SpokenItem {
  readonly id: string;
  readonly isFromUser: boolean;
  words: string;
  isFinished: boolean;
  /** The message as it was stored last. */
  message?: MessageData;
}

/** Makes chat messages of what both sides say. A turn without words, such as a cough, makes none. */
export class SpokenMessages {
  readonly #account = currentAccount.value;
  readonly #sync = services.conversationSync;
  readonly #conversation: OpenConversation;
  /** The opening message of a new conversation. Without one, the first words would count as that. */
  readonly #opening: readonly MessageData[];
  /** Somebody has said something, so the chat has messages of the talk. */
  readonly #hasWords = new ValueStream(false);
  /** The id of the message that the talk hangs under. */
  readonly #above: string;
  /** In the order of the talk. The user's words often arrive after the answer to them. */
  readonly #items: SpokenItem[] = [];
  /** Whether the latest question and answer have all their words. An earlier answer without an end was cut off. */
  readonly #isWhole = new ValueStream(true);
  #saving: ReturnType<typeof setTimeout> | undefined;

  constructor(conversation: ConversationEntity, lastItemId: string | undefined) {
    logInfo("RealTimeMessageMixin", `initConv: ${lastItemId}`);
    this.#conversation = new OpenConversation(conversation);
    this.#opening = lastItemId ? [] : [newOpening(conversation.id, undefined)];
    this.#above = lastItemId ?? this.#opening[0]!.co!.itemId!;
  }

  get conversation(): ConversationEntity {
    return this.#conversation.record;
  }

  /** The user is speaking, and the words are still to come. */
  expectTurn(): void {
    this.add(unnamed, true, "");
  }

  add(id: string, isFromUser: boolean, words: string): void {
    if (this.#items.at(-1)?.id === unnamed) this.#items.pop();
    this.#items.push({ id, isFromUser, words, isFinished: false });
    this.#isWhole.set(false);
  }

  /** Adds a piece to an item's words. The pieces bring their own spaces. */
  grow(id: string, piece: string): void {
    const item = this.#unfinished(id);
    if (!item) return;
    item.words += piece;
    this.#saving ??= setTimeout(() => this.save(), longestUnsaved);
  }

  finish(id: string, words: string): void {
    const item = this.#unfinished(id);
    if (!item) return;
    if (words.trim()) item.words = words;
    item.isFinished = true;
    this.save();
    this.#isWhole.set(this.#items.slice(-2).every(({ isFinished }) => isFinished));
  }

  /** Stores what has been said so far, from the first change on. */
  save(): void {
    clearTimeout(this.#saving);
    this.#saving = undefined;
    const changed: MessageData[] = [];
    let parentItemId = this.#above;
    for (const item of this.#items) {
      const words = item.words.trim();
      if (!words) continue;
      const { message } = item;
      const isSame = message?.co?.data?.content === words && message.co.parentItemId === parentItemId;
      // Rows are read in the order in which they were written, so all after a change are written again.
      if (!isSame || changed.length > 0) {
        item.message = this.#messageOf(item, words, parentItemId);
        changed.push(item.message);
      }
      parentItemId = item.message!.co!.itemId!;
    }
    const last = changed.at(-1);
    if (!last) return;
    const digest = digestOf(String(last.co?.data?.content));
    const messages = [...(this.#hasWords.value ? [] : this.#opening), ...changed];
    void this.#conversation.addMessages(messages, { updatedAtMs: Date.now(), digest });
    this.#hasWords.set(true);
  }

  /** The connection that would have brought the missing words is gone. */
  expectNothing(): void {
    for (const item of this.#items) item.isFinished = true;
    this.#isWhole.set(true);
  }

  /** Returns whether anybody has said anything, as soon as that is known. */
  async haveWords(): Promise<boolean> {
    await Promise.race([until(this.#hasWords, () => this.#hasWords.value), this.untilWhole()]);
    return this.#hasWords.value;
  }

  /** Resolves when the last words are there, or take too long. */
  untilWhole(): Promise<void> {
    const givenUp = AbortSignal.any([this.#account.lifetime, AbortSignal.timeout(patience)]);
    return until(this.#isWhole, () => this.#isWhole.value, givenUp);
  }

  /** Sends the talk to the service, up to the last answer, and has it name a new conversation. */
  async handOver(): Promise<void> {
    logInfo("RealTimeMessageMixin", "_syncMessages");
    this.save();
    const spoken = this.#items.flatMap(({ message }) => message ?? []);
    const lastAnswer = spoken.findLastIndex(({ sender }) => sender === MessageSender.bot);
    if (lastAnswer >= 0) {
      const isSynced = await this.#sync.sync(this.conversation, [...this.#opening, ...spoken.slice(0, lastAnswer + 1)]);
      if (isSynced) {
        this.#conversation.save({ isLocal: false });
        await this.#conversation.generateTitle();
      }
    }
    this.#conversation.dispose();
  }

  #unfinished(id: string): SpokenItem | undefined {
    return this.#items.findLast((item) => item.id === id && !item.isFinished);
  }

  #messageOf({ id, isFromUser }: SpokenItem, words: string, parentItemId: string): MessageData {
    return newMessage({
      conversationId: this.conversation.id,
      itemId: `item:${id}`,
      itemType: isFromUser ? ChatItemCmdItemType.question : ChatItemCmdItemType.reply,
      parentItemId,
      data: { type: "text", content: words },
    });
  }
}
