import type { ChatBot } from "../data/records/ChatBot";
import { digestOf } from "../data/records/digestOf";
import type { MessageData } from "../data/records/MessageContent";
import { agentStatusList } from "../data/records/messageParts";
import type { ConversationEntity } from "../data/tables/coreTables";
import { AgentStatusType, AppBotUid, MessageType } from "../foundation/enumerations";
import { logInfo, logWarning } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { networkErrorText, text } from "../l10n/texts";
import { buildChatRequest, type ChatTurn, lacksAnswer } from "./buildChatRequest";
import type { ChatInputHost } from "./ChatInputHost";
import type { ChatMessageList } from "./ChatMessageList";
import type { ChatStreamItem } from "./ChatStreamItem";
import { findChatBotByUid } from "./findChatBotByUid";
import { isStop, messageErrorText } from "./messageErrors";
import { rootId } from "./messageTree";
import { newOpeningMessage, newQuestion } from "./newMessages";
import { OpenConversation } from "./OpenConversation";
import { postStream } from "./postStream";
import type { ChatInput, ChatRouteArgs } from "./routes";
import { StreamingMessageNotifier } from "./StreamingMessageNotifier";
import { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** The bots that search the web by themselves. */
const webSearchers: readonly string[] = [AppBotUid.persona, AppBotUid.genius];
/** In ms. */
const longestDoubleTap = 400;

/** One open chat. It works without a page, also twice on one conversation. Whoever makes it disposes of it. */
export class ChatViewModel extends Notifier implements ChatInputHost {
  readonly input = new VeskConversationInputViewModel();
  /** Resolves once the messages are there. */
  readonly ready: Promise<unknown>;
  readonly #itemListeners = new Set<(item: ChatStreamItem) => void>();
  readonly #botSearch: Promise<void>;
  #open: OpenConversation;
  #reply?: StreamingMessageNotifier;
  /** Ends when the question that was sent last has been stored, or has come back. */
  #sending = Promise.resolve();
  #sentAt = 0;
  #stoppedAt = 0;
  /** What stood in the field before a sent question took its place. */
  #draft = "";

  /** Undefined until it is known. */
  bot?: ChatBot;
  canSend = true;
  editedMessageId?: string;

  constructor({ conversation, bot, initialInput, showKeyboard }: ChatRouteArgs) {
    super();
    this.#open = this.#openConversation(conversation);
    this.ready = this.#open.loadMessages();
    this.#botSearch = this.#findBot(bot);
    if (initialInput) this.submitMessage(initialInput);
    if (showKeyboard) this.input.tryShowKeyboard();
  }

  get botUid(): string {
    return this.conversation.botUid;
  }

  /** As it is stored. Its title grows word by word after the first answer. */
  get conversation(): ConversationEntity {
    return this.#open.record;
  }

  get messageList(): ChatMessageList {
    return this.#open.messageList;
  }

  /** The messages come from the service, and the device has none to show meanwhile. */
  get isLoadingMessages(): boolean {
    return this.#open.isLoadingMessages;
  }

  /** They can't be had, and the device has none. */
  get lacksMessages(): boolean {
    return this.#open.lacksMessages;
  }

  get isGenerating(): boolean {
    return this.#reply?.isFinished === false;
  }

  /** The newest reply that was asked for here. */
  get replyId(): string | undefined {
    return this.#reply?.replyId;
  }

  get hasContent(): boolean {
    return this.messageList.shownIds.length > 0;
  }

  /** Nothing has been asked yet. */
  get showStartView(): boolean {
    const isQuiet = this.canSend && !this.isLoadingMessages && !this.lacksMessages && !this.#reply;
    return isQuiet && this.messageList.loaded && !this.hasContent;
  }

  get botAvailable(): boolean {
    return !this.bot?.deleted;
  }

  loadMessages(): void {
    void this.#open.loadMessages();
  }

  /** Hears of every item of the chat's replies as it arrives. */
  onReplyItem(listener: (item: ChatStreamItem) => void): () => void {
    this.#itemListeners.add(listener);
    return () => this.#itemListeners.delete(listener);
  }

  sendInputText(typed: string): void {
    if (this.isGenerating || !typed.trim() || isDoubleTap(this.#stoppedAt)) return;
    services.eventTracker.reportEvent("chat_send_text_click", {
      bot_id: this.botUid,
      chat_scene: "chats",
      model: this.bot?.botConfig.modelOptions.usageModule ?? "",
      scene: "chat",
    });
    if (this.submitMessage({ text: typed })) this.#restoreDraft();
  }

  /** Answers whether the question was taken. One that can't be sent after all comes back to the field. */
  submitMessage(input: ChatInput): boolean {
    services.installReports.reportFirstChatOnce();
    const question = input.text.trim();
    if (!question || this.isGenerating || !this.canSend) return false;
    logInfo("conversation", "submit chat text message");
    this.input.unfocusInput();
    this.#sentAt = Date.now();
    this.#sending = this.#sendTextMessage(question);
    return true;
  }

  /** Answers the last question once more, as a further version. One without an answer gets its first. */
  answerAgain(): void {
    if (this.isGenerating || !this.canSend) return;
    const { shownItems } = this.messageList;
    const asked = shownItems.findLast(({ isFromUser }) => isFromUser);
    const last = shownItems.at(-1);
    if (!asked?.data || !last?.data) {
      logWarning("message", "lastMessage is null or not user message");
      return;
    }
    const replaced = last === asked ? undefined : last.data;
    const turn = {
      question: asked.data,
      above: this.messageList.rowAbove(asked.id)?.data,
      replaced,
      useModel: replaced && isGpt4Family(replaced) ? "gpt-4" : this.#currentChatModel,
      webSearch: replaced !== undefined && (usedWebSearch(replaced) || this.#searchesTheWeb),
    };
    void this.#startReply(this.#open, turn, []).then((isStored) => {
      if (!isStored) services.toasts.showTypedToast(text("unknownErrorTryAgain"), "error");
    });
  }

  /** For the stop button. It and the send button come up under a finger whose second tap isn't meant for them. */
  stopGenerating(): void {
    if (isDoubleTap(this.#sentAt)) return;
    this.#stoppedAt = Date.now();
    this.cancelGenerating();
  }

  cancelGenerating(): void {
    logInfo("message", "cancelGenerating");
    this.#reply?.stopStreamingMessage();
    this.notifyListenersSafely();
  }

  /** Puts a sent question into the field. The next one that is sent becomes another version of it. */
  editMessage(id: string, text = this.messageList.row(id).text): void {
    if (!this.editedMessageId) this.#draft = this.input.text;
    this.editedMessageId = id;
    this.input.setText(text);
    this.input.tryShowKeyboard();
    this.notifyListenersSafely();
  }

  cancelEditing(): void {
    this.editedMessageId = undefined;
    this.#restoreDraft();
    this.notifyListenersSafely();
  }

  /** Shows a new, empty conversation with the same bot. */
  startNewChat(): void {
    const { botUid, isIncognito } = this.conversation;
    this.switchCurrentConversation(services.conversationRepository.createNewConversationEntity(botUid, isIncognito));
    this.input.tryShowKeyboard();
  }

  switchCurrentConversation(conversation: ConversationEntity): void {
    if (conversation.id === this.conversation.id) return;
    this.cancelGenerating();
    this.#reply = undefined;
    if (this.editedMessageId) this.cancelEditing();
    this.#leaveConversation();
    this.#open = this.#openConversation(conversation);
    void this.#open.loadMessages();
    this.notifyListenersSafely();
  }

  override dispose(): void {
    if (this.disposed) return;
    logInfo("conversation", "dispose");
    super.dispose();
    this.#reply?.stopStreamingMessage();
    this.#leaveConversation();
    this.input.dispose();
  }

  #openConversation(record: ConversationEntity): OpenConversation {
    const open = new OpenConversation(record);
    open.subscribe(() => this.notifyListenersSafely());
    return open;
  }

  /** A question that is on its way still gets its place among the messages. */
  #leaveConversation(): void {
    const open = this.#open;
    void this.#sending.then(() => open.dispose());
  }

  async #findBot(given: ChatBot | undefined): Promise<void> {
    this.bot = given ?? (await findChatBotByUid(this.botUid));
    this.notifyListenersSafely();
  }

  #restoreDraft(): void {
    this.input.setText(this.#draft);
    this.#draft = "";
  }

  async #sendTextMessage(question: string): Promise<void> {
    const { editedMessageId } = this;
    const open = this.#open;
    this.editedMessageId = undefined;
    this.canSend = false;
    this.notifyListenersSafely();
    const obstacle = await this.#ask(open, question, editedMessageId);
    this.canSend = true;
    if (obstacle) {
      if (editedMessageId && open === this.#open) this.editMessage(editedMessageId, question);
      else this.input.setText([question, this.input.text].filter(Boolean).join("\n"));
      services.toasts.showTypedToast(obstacle, "error");
    }
    this.notifyListenersSafely();
  }

  /** Sends a new question, or another version of a sent one. Answers why it can't be sent. */
  async #ask(open: OpenConversation, message: string, editedId: string | undefined): Promise<string | undefined> {
    const [hasMessages] = await Promise.all([open.loadMessages(), this.#botSearch]);
    if (!hasMessages) return networkErrorText();
    const { id } = open.record;
    const { shownItems } = open.messageList;
    const opening = shownItems.length > 0 ? undefined : newOpeningMessage(id, this.bot?.welcomeMessage);
    const rowAbove = editedId ? open.messageList.rowAbove(editedId) : shownItems.at(-1);
    const above = opening ?? rowAbove?.data;
    const parentItemId = opening?.co?.itemId ?? rowAbove?.id ?? rootId;
    const question = newQuestion({ message, conversationId: id, parentItemId, userId: above?.co?.userId });
    const unanswered: MessageData[] = [];
    for (let row = rowAbove; row?.data && !row.isFromUser && lacksAnswer(row.data); ) {
      const asked: typeof row | undefined = open.messageList.rowAbove(row.id);
      if (!asked?.data?.co || !asked.isFromUser) break;
      unanswered.unshift(asked.data, row.data);
      row = open.messageList.rowAbove(asked.id);
    }
    const turn = { question, above, unanswered, useModel: this.#currentChatModel, webSearch: false };
    const isStored = await this.#startReply(open, turn, opening ? [opening, question] : [question]);
    if (!isStored) return text("unknownErrorTryAgain");
    open.save({ updatedAtMs: Date.now(), digest: digestOf(message) });
    return undefined;
  }

  /** Stores an empty reply behind the new messages and asks the service to fill it. Answers whether it was stored. */
  async #startReply(
    open: OpenConversation,
    turn: Omit<ChatTurn, "conversation" | "tools">,
    newMessages: readonly MessageData[],
  ) {
    const isLeft = () => this.disposed || open !== this.#open;
    const { request, reply: message } = buildChatRequest({
      ...turn,
      conversation: open.record,
      tools: this.bot?.toolData,
    });
    const reply = new StreamingMessageNotifier(message, {
      onItem: (item) => {
        if (open.record.isLocal && !item.error) open.save({ isLocal: false });
        for (const listener of this.#itemListeners) listener(item);
      },
      onFurtherMessage: (further) => void open.addMessages([further]),
    });
    if (!isLeft()) this.#reply = reply;
    this.notifyListenersSafely();

    const isStored = await open.addMessages([...newMessages, message]);
    if (!isStored || isLeft()) reply.stopStreamingMessage();
    if (!isStored && this.#reply === reply) this.#reply = undefined;
    if (!reply.isFinished) void this.#followReply(open, reply, request);
    return isStored;
  }

  /** Leaving ends a reply like the stop button does: the conversation is brought up to date all the same. */
  async #followReply(open: OpenConversation, reply: StreamingMessageNotifier, request: object): Promise<void> {
    await reply.attachReplyStream(postStream("/custom_bot/chat", request));
    const { error, message } = reply;
    if (!error) {
      open.save({ updatedAtMs: Date.now(), digest: digestOf(message.message) });
      void open.generateTitle();
    } else if (!isStop(error)) {
      services.toasts.showTypedToast(messageErrorText(error), "error");
    }
    this.notifyListenersSafely();
  }

  get #currentChatModel(): string | undefined {
    return this.botUid === AppBotUid.genius ? "gpt-4" : this.bot?.toolData?.useModel;
  }

  /** Not where the chat is about one page or video. */
  get #searchesTheWeb(): boolean {
    const [first, second] = this.messageList.shownItems;
    return (
      webSearchers.includes(this.botUid) &&
      ![first?.data, second?.data].some(
        (data) => data && "isReadEnhance" in data && (data.isReadEnhance || data.isVideoSummary),
      )
    );
  }
}

function isDoubleTap(tappedAt: number): boolean {
  return Date.now() - tappedAt <= longestDoubleTap;
}

function usedWebSearch(reply: MessageData): boolean {
  if (reply.type !== MessageType.qaText) return false;
  return agentStatusList(reply).some(({ type }) => type === AgentStatusType.webSearch);
}

/** Whether the stronger model wrote a reply. */
function isGpt4Family(reply: MessageData): boolean {
  if (reply.type !== MessageType.qaText) return false;
  if (reply.chatModel) return reply.chatModel === "gpt_4o";
  return ["gpt-4", "gpt-4v"].includes(reply.useModel || String(reply.co?.data?.use_model));
}
