import type { ChatBot } from "../data/records/ChatBot";
import type { ConversationEntity } from "../data/tables/coreTables";
import { currentAccount } from "../foundation/account";
import { AppBotUid, ChatBotConfigCoTyp } from "../foundation/enumerations";
import { logError, logInfo } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { networkErrorText, text } from "../l10n/texts";
import { showToast } from "../ui/overlay/showToast";
import type { ConversationArtifacts } from "./artifacts/ConversationArtifacts";
import type { ChatMessageList } from "./ChatMessageList";
import { ConversationBot } from "./ConversationBot";
import { type ChatInput, isQuestion } from "./input/ChatInput";
import type { ChatInputHost } from "./input/ChatInputHost";
import { openPickerAtSign } from "./input/openPickerAtSign";
import { sendAfterUpload } from "./input/sendAfterUpload";
import { startRealtimeVoice } from "./input/startRealtimeVoice";
import { VeskConversationInputViewModel } from "./input/VeskConversationInputViewModel";
import { NotSentError } from "./NotSentError";
import { OpenConversation } from "./OpenConversation";
import { answerAgain } from "./replies/answerAgain";
import { startChatReply } from "./replies/startChatReply";
import type { ChatRouteArgs, ChatToOpen } from "./routes";

/** One open chat. It works without a page, also twice on one conversation. Its maker disposes of it. */
export class ChatViewModel extends Notifier implements ChatInputHost {
  readonly #account = currentAccount.value;
  readonly #temporaryChat = services.temporaryChat;
  readonly #unsent = services.unsentQuestions;
  readonly input = new VeskConversationInputViewModel();
  /** Resolves once the messages are there. */
  readonly ready: Promise<unknown>;
  readonly #scene: string;
  #bot: ConversationBot;
  #open: OpenConversation;
  /** Ends when the question that was sent last has been stored, or has come back. */
  #sending = Promise.resolve();

  /** The conversations in which something is being asked. */
  readonly #asking = new Set<string>();
  /** Hears each item of the answers as it arrives, before the screen shows it. */
  onItem?: OpenConversation["onItem"];
  /** The user has just made the bot. */
  readonly isNewBot: boolean;
  /** The path of the file that the first question is about. */
  readonly openedWith: string | undefined;
  /** The first artifact of an answer opens by itself. */
  opensArtifact: boolean;

  constructor({ conversation, bot, initialInput, showKeyboard, ...mode }: ChatRouteArgs) {
    super();
    this.isNewBot = mode.isNewBot ?? false;
    this.#scene = mode.scene ?? "chats";
    this.openedWith = initialInput?.localFile;
    this.opensArtifact = mode.opensArtifact ?? false;
    this.#open = this.#openConversation(conversation);
    this.ready = this.#open.loadMessages();
    this.#bot = this.#openBot(bot);
    this.#unsent.guard(this, () => this.#lastingId);
    this.onDispose(
      this.#unsent.subscribe(() => this.#takeUnsent()),
      this.input.subscribe(() => this.#takeUnsent()),
      this.#temporaryChat.subscribe(() => this.#leaveEndedMode()),
    );
    openPickerAtSign(this, () => this.botUid);
    if (initialInput?.localFile) void sendAfterUpload(this, initialInput);
    else if (initialInput) {
      this.input.setMentionedBot(initialInput.atBot);
      this.submitMessage(initialInput);
    }
    if (showKeyboard) this.input.tryShowKeyboard();
  }

  get botUid(): string {
    return this.conversation.botUid;
  }

  /** Also where a question that was asked before still waits for its place in another conversation. */
  get canSend(): boolean {
    return !this.#asking.has(this.conversation.id);
  }

  /** Whom the questions go to. Undefined while nothing is known of it. */
  get bot(): ChatBot | undefined {
    return this.#bot.bot;
  }

  /** The bot draws, and its chat has neither a menu nor actions. */
  get isImageBot(): boolean {
    return this.botUid === AppBotUid.artist || this.bot?.type === ChatBotConfigCoTyp.artist;
  }

  get isBotLoading(): boolean {
    return this.#bot.isBotLoading;
  }

  /** The bot has no greeting, and the service makes one up. */
  get isSampleLoading(): boolean {
    return this.#bot.isSampleLoading;
  }

  /** As it is stored. Its title grows word by word after the first answer. */
  get conversation(): ConversationEntity {
    return this.#open.record;
  }

  /** For a reload of the page, which ends a temporary chat. */
  get kept(): ChatToOpen {
    const { conversation, botUid } = this;
    return conversation.isIncognito ? { botUid } : { conversation };
  }

  get messageList(): ChatMessageList {
    return this.#open.messageList;
  }

  get artifacts(): ConversationArtifacts {
    return this.#open.artifacts;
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
    return this.#open.isGenerating;
  }

  /** The newest reply that was asked for here. */
  get replyId(): string | undefined {
    return this.#open.reply?.replyId;
  }

  get hasContent(): boolean {
    return this.messageList.shownIds.length > 0;
  }

  /** There is something to keep, and the service knows of it. */
  get canBeFavorite(): boolean {
    const { isIncognito, isLocal } = this.conversation;
    return this.messageList.shownIds.length > 1 && !isIncognito && !isLocal;
  }

  /** Nothing has been asked yet. */
  get showStartView(): boolean {
    const isQuiet = this.canSend && !this.isLoadingMessages && !this.lacksMessages && !this.replyId;
    return isQuiet && this.messageList.loaded && !this.hasContent;
  }

  /** Resolves when the messages are known. Returns false when they can't be had now; the next call tries again. */
  loadMessages(): Promise<boolean> {
    return this.#open.loadMessages();
  }

  sendInputText(typed: string): void {
    if (this.isGenerating || !this.input.canSend(typed)) return;
    const model = this.bot?.botConfig.modelOptions.usageModule ?? "";
    const { mentionedBot } = this.input;
    this.trackChatEvent("chat_send_text_click", {
      model,
      scene: "chat",
      ...(mentionedBot && { chat_at_bot: mentionedBot.uid }),
    });
    this.#sendDraft(typed);
  }

  /** Asks a question that the screen offers. Files and quote go along; what is being typed stays. */
  sendOfferedText(question: string): void {
    const { attachments, isEditing, text: typed } = this.input;
    if (isEditing) this.submitMessage({ text: question });
    else if (attachments.areUploaded) this.#sendDraft(question, typed);
    else showToast(text(attachments.areSettled ? "uploadFailed" : "uploading"), { type: "warning" });
  }

  /** Returns whether the question was taken. One that can't be sent after all comes back to the input. */
  submitMessage(input: ChatInput): boolean {
    services.installReports.reportFirstChatOnce();
    if (!isQuestion(input)) return false;
    logInfo("conversation", `submit ${this.isImageBot ? "generate photo" : "chat text"} message`);
    const isTaken = this.ask((conversation) => this.#startReply(conversation, input), input);
    if (isTaken) this.input.unfocusInput();
    return isTaken;
  }

  /** Answers the last question once more, as a further version. One without an answer gets its first. */
  answerAgain(): void {
    const isTaken = this.ask((conversation) => answerAgain(conversation, this.bot));
    if (isTaken) this.trackChatEvent("chat_message_action_answer_again_click");
  }

  /**
   * Has something asked, once messages and bot are known. Returns false while something else is being asked or answered,
   * and if the bot has been deleted, which the user is told. What `start` throws is shown to the user, and the input
   * goes back to where it came from.
   */
  ask(start: (conversation: OpenConversation) => Promise<void>, input?: ChatInput): boolean {
    if (this.isGenerating || !this.canSend) return false;
    if (this.bot?.deleted) {
      showToast(text("botDeleted"), { type: "warning" });
      return false;
    }
    // That mode can have begun in a chat above this one. What is typed while its sign shows isn't kept.
    if (input && this.#temporaryChat.isOn && !this.conversation.isIncognito) this.#moveTo(this.#newConversation());
    this.#sending = this.#ask(start, input);
    return true;
  }

  startRealtimeVoice(): void {
    void startRealtimeVoice(this.input, this);
  }

  stopGenerating(): void {
    logInfo("message", "cancelGenerating");
    this.#open.reply?.stop();
    this.notifyListenersSafely();
  }

  /** Reports what the user does in this chat. */
  trackChatEvent(name: string, parameters: Readonly<Record<string, string>> = {}): void {
    services.eventTracker.reportEvent(name, { bot_id: this.botUid, chat_scene: this.#scene, ...parameters });
  }

  refreshChatBot(): Promise<void> {
    return this.#bot.refresh();
  }

  setChatBotFavorite(mark: boolean): void {
    if (this.bot) void services.userBotsManager.pinBot(this.bot, mark);
  }

  toggleFavorite(): Promise<void> {
    return this.#open.toggleFavorite();
  }

  /** Shows a new, empty conversation with the same bot. */
  startNewChat(): void {
    this.#beginAnew();
    this.input.tryShowKeyboard();
  }

  /** The chat begins anew, as the kind that the mode is for. */
  toggleTemporaryChat(): void {
    const { id } = this.conversation;
    void this.#temporaryChat.setTemporaryChat(!this.#temporaryChat.isOn);
    if (this.conversation.id === id) this.startNewChat();
  }

  switchCurrentConversation(conversation: ConversationEntity): void {
    if (conversation.id === this.conversation.id) return;
    logInfo("conversation", `switchCurrentConversation: ${conversation.id}`);
    this.input.cancelEditing();
    this.input.attachments.clear();
    this.input.setQuote(undefined);
    this.#moveTo(conversation);
  }

  override dispose(): void {
    if (this.disposed) return;
    logInfo("conversation", "dispose");
    const { id, isIncognito, isLocal } = this.conversation;
    // Nobody comes back to a chat in which nothing was asked.
    const lasts = !isIncognito && (this.hasContent || !isLocal || !this.canSend);
    super.dispose();
    this.#bot.dispose();
    this.#leaveConversation();
    if (lasts) this.#unsent.addDrafts(id, this.input);
    this.input.dispose();
  }

  /** Whoever is mentioned answers until the user takes the mention away. */
  #sendDraft(question: string, rest = ""): void {
    const { mentionedBot, isEditing, draft } = this.input;
    if (!this.submitMessage({ ...draft, text: question })) return;
    this.input.take();
    if (!isEditing) this.input.change({ text: rest, atBot: mentionedBot });
  }

  async #startReply(conversation: OpenConversation, input: ChatInput): Promise<void> {
    if (!this.isImageBot) return startChatReply(conversation, this.bot, input);
    const { startPictureReply } = await import("./replies/pictures/startPictureReply");
    await startPictureReply(conversation, input.text);
  }

  #beginAnew(): void {
    if (this.disposed || this.#account.hasEnded) return; // a question may still be on its way
    this.switchCurrentConversation(this.#newConversation());
  }

  #newConversation(): ConversationEntity {
    return services.conversationRepository.createNewConversationEntity(this.botUid, this.#temporaryChat.isOn);
  }

  /** What stands in the input stays there. */
  #moveTo(conversation: ConversationEntity): void {
    if (conversation.id === this.conversation.id) return; // the picture bot has only one
    this.#leaveConversation();
    this.#open = this.#openConversation(conversation);
    if (this.botUid !== this.#bot.uid) {
      this.#bot.dispose();
      this.#bot = this.#openBot();
    }
    this.input.dictation?.moveAlong();
    this.#takeUnsent();
    void this.#open.loadMessages();
    this.notifyListenersSafely();
  }

  #leaveEndedMode(): void {
    if (this.conversation.isIncognito && !this.#temporaryChat.isOn) this.startNewChat();
  }

  #openConversation(record: ConversationEntity): OpenConversation {
    const open = new OpenConversation(record);
    open.onItem = (item) => this.onItem?.(item);
    open.subscribe(() => {
      if (open.isGone && open === this.#open && !this.disposed) this.#moveTo(this.#newConversation());
      else if (open.isDeleted && open === this.#open) {
        this.input.dictation?.drop(); // what isn't recognised yet goes with the conversation
        this.#beginAnew();
      } else this.notifyListenersSafely();
    });
    if (record.botUid === AppBotUid.artist) void this.#resumePictures(open);
    return open;
  }

  /** The bot goes on drawing while its chat is closed. */
  async #resumePictures(open: OpenConversation): Promise<void> {
    const [{ resumePictureReply }] = await Promise.all([
      import("./replies/pictures/startPictureReply"),
      open.loadMessages(),
    ]);
    if (!open.disposed) await resumePictureReply(open);
  }

  /** A question that is on its way still gets its place among the messages. */
  #leaveConversation(): void {
    const open = this.#open;
    open.leave();
    void this.#sending.then(() => open.dispose());
  }

  #openBot(given?: ChatBot): ConversationBot {
    const bot = new ConversationBot(this.botUid, given);
    bot.subscribe(() => this.notifyListenersSafely());
    return bot;
  }

  async #ask(start: (conversation: OpenConversation) => Promise<void>, input: ChatInput | undefined): Promise<void> {
    const open = this.#open;
    const { id } = open.record;
    const letGo = input && this.#unsent.follow(this.#lastingId, input);
    open.onStored = letGo; // before the service can end the session: then nothing more is kept
    this.#asking.add(id);
    this.notifyListenersSafely();
    try {
      const [isLoaded] = await Promise.all([open.loadMessages(), this.#bot.ready]);
      if (!isLoaded) throw new NotSentError(networkErrorText());
      await start(open);
    } catch (error) {
      if (input) this.#giveBack(open, input);
      const isExpected = error instanceof NotSentError;
      if (!isExpected) logError("message", "ask error", error);
      const reason = isExpected ? error.message : text("unknownErrorTryAgain");
      if (!this.#account.hasEnded && !open.isGone) showToast(reason, { type: "error" });
    }
    letGo?.();
    this.#asking.delete(id);
    this.notifyListenersSafely();
  }

  /** A temporary conversation has none. */
  get #lastingId(): string | undefined {
    const { id, isIncognito } = this.conversation;
    return isIncognito ? undefined : id;
  }

  #giveBack({ record, isGone }: OpenConversation, input: ChatInput): void {
    const isHere = isGone || record.id === this.conversation.id;
    const isShown = !this.disposed && this.input.isOnScreen && isHere;
    if (isShown) this.input.giveBack(input);
    else this.#unsent.add(record.id, input, record.isIncognito);
  }

  /**
   * Gives the input the questions that couldn't be sent, but only where the user sees them: a chat whose field isn't on
   * the screen leaves them to the next chat whose field is.
   */
  #takeUnsent(): void {
    if (!this.input.isOnScreen) return;
    for (const input of this.#unsent.take(this.conversation.id)) this.input.giveBack(input);
  }
}
