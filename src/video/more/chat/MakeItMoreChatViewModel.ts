import { ChatMessageList } from "../../../chat/ChatMessageList";
import type { MessageItemViewModel } from "../../../chat/MessageItemViewModel";
import { newItemId } from "../../../chat/newMessage";
import { isStop, type MessageError, stopError } from "../../../data/records/MessageError";
import { createdAtOf } from "../../../data/records/messageParts";
import type { ConversationEntity } from "../../../data/tables/coreTables";
import { UnsentText } from "../../../data/UnsentText";
import { currentAccount } from "../../../foundation/account";
import { AppBotUid } from "../../../foundation/enumerations";
import { logError, logInfo } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { until } from "../../../foundation/until";
import { text } from "../../../l10n/texts";
import { showToast } from "../../../ui/overlay/showToast";
import { MakeItMoreGenerationNetworkTask, StepError, type StepToDo } from "./MakeItMoreGenerationNetworkTask";
import { type MakeItMoreInputSuggestion, openingSuggestions, suggestionsAfter } from "./MakeItMoreSuggestionTable";
import { type MakeItMoreMessage, MakeItMoreTaskStatus } from "./makeItMoreCalls";
import {
  answer,
  awaitedStepOf,
  exampleSlugOf,
  failedAnswer,
  isUnanswered,
  pictureOf,
  question,
  selectableMessages,
  toMakeItMoreMessage,
  withNextStep,
} from "./steps";

const tag = "mim";
/** More messages than any conversation has. */
const allMessages = 10_000;
/** How long after a picture the user may be asked to rate the app, in ms. */
const reviewPause = 2000;

/** What the page keeps during a reload. */
export interface KeptMoreChat {
  readonly conversationId?: string | undefined;
}

/** The step that is under way. */
export interface RunningStep {
  readonly replyId: string;
  readonly startedAt: number;
  /** What the service says while the step waits for its turn. */
  readonly queue?: string | undefined;
}

/** A conversation in which each message brings a stronger picture of the same thing. */
export class MakeItMoreChatViewModel extends Notifier {
  readonly #account = currentAccount.value;
  readonly #conversations = services.conversationRepository;
  readonly #messages = services.chatItemStore;
  readonly #draft = new UnsentText("make it more", "");
  #task: MakeItMoreGenerationNetworkTask | undefined;
  #leaveConversation = () => {};
  #openingOrder = openingSuggestions();
  /** The page had a conversation before a reload, so its messages may still be loading. */
  readonly #isReopened: boolean;
  #conversation: ConversationEntity | undefined;
  conversationId: string | undefined;
  /** Undefined until the conversation is known. */
  messageList: ChatMessageList | undefined;
  step: RunningStep | undefined;
  suggestions: readonly MakeItMoreInputSuggestion[] = [];

  constructor({ conversationId }: KeptMoreChat) {
    super();
    this.#isReopened = conversationId !== undefined;
    services.eventTracker.reportEvent("mim_chat_show");
    void this.#open(conversationId);
  }

  get kept(): KeptMoreChat {
    return { conversationId: this.conversationId };
  }

  get draft(): string {
    return this.#draft.value;
  }

  get generating(): boolean {
    return this.step !== undefined;
  }

  /** The conversation's messages have been loaded. */
  get isReady(): boolean {
    return this.messageList?.loaded ?? false;
  }

  get isEmpty(): boolean {
    return !this.hasMessages && (this.isReady || !this.#isReopened);
  }

  /** False also while the messages are still being read. */
  get hasMessages(): boolean {
    return (this.messageList?.shownIds.length ?? 0) > 0;
  }

  get selectableMessages(): readonly MessageItemViewModel[] {
    return selectableMessages(this.messageList?.shownItems ?? []);
  }

  setDraft(draft: string): void {
    this.#draft.set(draft);
    this.notifyListenersSafely();
  }

  /** Asks for the next picture. Returns false when that can't be done now. */
  send(typed: string, example?: MakeItMoreInputSuggestion): boolean {
    const words = typed.trim();
    if (!words || this.generating || !this.messageList || !this.isReady) return false;
    services.eventTracker.reportEvent("mim_chat_send_message_click");
    const rows = this.messageList.shownItems;
    // The failed question goes with its answer, and the new one takes their place.
    const outdated = rows.length > 0 && isUnanswered(rows.at(-1)!) ? rows.slice(-2) : [];
    void this.#ask(outdated, { words, slug: example?.slug });
    return true;
  }

  /** Asks the last question again. A picture stays until the new one is there. */
  regenerate(): void {
    const last = this.messageList?.shownItems.at(-1);
    if (!last || last.isFromUser || this.generating) return;
    if (pictureOf(last)) void this.#ask([], undefined, last);
    else void this.#ask([last], undefined);
  }

  /** Stops the running step. Only a reply without a picture then says that it was stopped. */
  stopGeneration(): void {
    const { step } = this;
    if (!step) return;
    this.#cancelStep();
    void this.#endWithout(step.replyId, stopError());
    this.#refreshSuggestions();
    this.notifyListenersSafely();
  }

  async newChat(): Promise<void> {
    this.#cancelStep();
    const conversation = await this.#conversations.getNewConversationModel(AppBotUid.makeItMore);
    if (!this.disposed) this.#show(conversation);
  }

  async switchConversation(id: string): Promise<void> {
    if (id === this.conversationId) return; // its step goes on
    const conversation = await this.#conversations.getConversationEntityById(id);
    if (conversation && !this.disposed) this.#show(conversation);
  }

  /** The service goes on with a running step. Its picture is there when the conversation is opened again. */
  override dispose(): void {
    this.#task?.leave();
    this.#leaveConversation();
    this.#draft.forget();
    super.dispose();
  }

  async #open(id: string | undefined): Promise<void> {
    if (id) await this.switchConversation(id);
    if (!this.messageList && !this.disposed) await this.newChat();
  }

  #show(conversation: ConversationEntity): void {
    const { id } = conversation;
    this.#cancelStep();
    this.#leaveConversation();
    const list = new ChatMessageList(id);
    let [wasThere, isKnown] = [false, false];
    const stopWatching = this.#conversations.watchConversationEntity(id, (row) => {
      if (!row && wasThere) void this.newChat(); // it was deleted, here or in another tab
      wasThere ||= row !== undefined;
      this.#conversation = row;
    });
    this.#leaveConversation = () => {
      stopWatching();
      list.dispose();
    };
    this.#conversation = conversation;
    this.conversationId = id;
    this.messageList = list;
    this.#openingOrder = openingSuggestions();
    list.subscribe(() => {
      if (!isKnown) this.#resume();
      isKnown = true;
      this.#refreshSuggestions();
      this.notifyListenersSafely();
    });
    this.#refreshSuggestions();
    this.notifyListenersSafely();
    void list.load();
  }

  #refreshSuggestions(): void {
    const { lastQuestion, shownItems = [] } = this.messageList ?? {};
    const lacksPicture = shownItems.slice(-1).some(isUnanswered); // there is nothing of which one could want more
    if (!lastQuestion) this.suggestions = this.#openingOrder;
    else this.suggestions = lacksPicture ? [] : suggestionsAfter(exampleSlugOf(lastQuestion));
    logInfo(tag, `refresh suggestions: ${this.suggestions.map(({ slug }) => slug)}`);
  }

  #cancelStep(): void {
    this.#task?.cancel();
    this.#task = undefined;
    this.step = undefined;
  }

  /** Goes on with a step that was under way when the page was left. The service has worked on it since. */
  #resume(): void {
    const last = this.messageList?.shownItems.at(-1);
    const stepId = last && awaitedStepOf(last);
    if (!stepId || this.generating) return;
    const task = new MakeItMoreGenerationNetworkTask(this.conversationId!, stepId);
    this.#task = task;
    this.step = { replyId: last.id, startedAt: pictureOf(last) ? Date.now() : createdAtOf(last.data!) };
    void this.#receive(last.id, task, task.resume(this.#onStatusOf(task)));
  }

  /**
   * Removes the outdated messages, adds the question, if there is a new one, and has the service draw. A `formerReply`
   * keeps its picture until the new one replaces it.
   */
  async #ask(
    outdated: readonly MessageItemViewModel[],
    asked: { readonly words: string; readonly slug: string | undefined } | undefined,
    formerReply?: MessageItemViewModel,
  ): Promise<void> {
    const id = this.conversationId!;
    const list = this.messageList!;
    const replyId = formerReply?.id ?? newItemId();
    const task = new MakeItMoreGenerationNetworkTask(id);
    const slug = asked ? asked.slug : list.lastQuestion && exampleSlugOf(list.lastQuestion);
    this.#task = task;
    this.step = { replyId, startedAt: Date.now() };
    this.notifyListenersSafely();

    const { uid } = this.#account;
    const rowOf = (msgUid: string, step: ReturnType<typeof question | typeof answer>) => {
      const [sender, receiver] = step.content.sender === "user" ? [uid, id] : [id, uid];
      return { ...step, msgUid, sender, receiver, talker: id, timeStampMs: Date.now() };
    };
    const added = [
      ...(asked ? [rowOf(newItemId(), question(asked.words, slug))] : []),
      rowOf(replyId, answer(task.uid)),
    ];
    const isStored = await (formerReply
      ? this.#messages.updateMessageByItemId(replyId, withNextStep(formerReply, task.uid))
      : this.#messages.batchReplaceAllMessageEntitiesForConversation(added, false));
    if (!isStored) {
      if (this.#isCurrent(task)) this.#giveBack(asked && !slug ? asked.words : "");
      return;
    }
    if (outdated.length > 0) await this.#messages.removeMessages(outdated.map((row) => row.id));
    const stored = await this.#messages.getNewestMessages(id, allMessages);
    const messages = stored.filter(({ msgUid }) => msgUid !== replyId).map(toMakeItMoreMessage);
    const questions = messages.filter(({ role }) => role === "user");
    void this.#conversations.updateConversationModel(id, {
      isLocal: false,
      title: questions[0]?.content,
      digest: questions.at(-1)?.content,
      updatedAtMs: Date.now(),
    });
    if (!this.#isCurrent(task)) return;
    const drawing = task.sendGenImageMessage({ messages, exampleInput: slug, onStepStatus: this.#onStatusOf(task) });
    await this.#receive(replyId, task, drawing);
  }

  #isCurrent(task: MakeItMoreGenerationNetworkTask): boolean {
    return this.#task === task && !this.disposed && !this.#account.hasEnded;
  }

  #onStatusOf(task: MakeItMoreGenerationNetworkTask): StepToDo["onStepStatus"] {
    return (status, detail) => this.#isCurrent(task) && this.#showStatus(status, detail);
  }

  /** Shows what the service has drawn, or why there is nothing. A former picture stays until there is another one. */
  async #receive(
    replyId: string,
    task: MakeItMoreGenerationNetworkTask,
    drawing: Promise<MakeItMoreMessage>,
  ): Promise<void> {
    try {
      const drawn = await drawing;
      if (!this.#isCurrent(task)) return;
      if (!drawn.imageUrl && this.#pictured(replyId))
        throw new StepError({ code: -1, msg: drawn.content || text("generateFailed") });
      await this.#takeAnswer(replyId, drawn);
    } catch (error) {
      if (!this.#isCurrent(task)) return;
      logError(tag, "_request error:", error);
      const reason = error instanceof StepError ? error.reason : { code: -1, msg: text("generateFailed") };
      await this.#endWithout(replyId, reason);
    }
    if (this.#isCurrent(task)) this.#endStep();
  }

  /** Returns the reply, if it has a picture. */
  #pictured(replyId: string): MessageItemViewModel | undefined {
    const row = this.messageList?.has(replyId) ? this.messageList.row(replyId) : undefined;
    return row && pictureOf(row) ? row : undefined;
  }

  /** Ends a step without a new picture. A former one stays; without one, the reply says why. */
  async #endWithout(replyId: string, reason: MessageError): Promise<void> {
    const former = this.#pictured(replyId);
    if (former && !isStop(reason)) showToast(reason.msg, { type: "error" });
    await this.#messages.updateMessageByItemId(replyId, former ? withNextStep(former) : failedAnswer(reason));
  }

  #endStep(): void {
    this.#task = undefined;
    this.step = undefined;
    this.#refreshSuggestions();
    this.notifyListenersSafely();
  }

  /** The device couldn't store the question, so nothing was asked. What was typed stands in the field again. */
  #giveBack(typed: string): void {
    this.#draft.set([typed, this.draft].filter(Boolean).join("\n"));
    showToast(text("unknownErrorTryAgain"), { type: "error" });
    this.#endStep();
  }

  #showStatus(status: string, detail: string): void {
    const queue = status === MakeItMoreTaskStatus.pending ? detail || text("generating") : undefined;
    if (!this.step || queue === this.step.queue) return;
    this.step = { ...this.step, queue };
    this.notifyListenersSafely();
  }

  /** Stores the service's answer: a picture with words, or words alone. */
  async #takeAnswer(replyId: string, drawn: MakeItMoreMessage): Promise<void> {
    const { reviewPromptManager } = services;
    const id = this.conversationId!;
    const row = this.messageList!.row(replyId);
    const isShown = until(row, () => !awaitedStepOf(row), this.lifetime);
    const extra = drawn.imageUrl ? { ...this.#conversation?.extra, mimLastImageUrl: drawn.imageUrl } : undefined;
    void this.#conversations.updateConversationModel(id, { updatedAtMs: Date.now(), extra });
    // The picture is on the screen before the buttons come back.
    if (await this.#messages.updateMessageByItemId(replyId, answer(drawn.taskId, drawn))) await isShown;
    setTimeout(() => !this.disposed && reviewPromptManager.showReviewPromptIfDue(), reviewPause);
  }
}
