import type { MessageData } from "../data/records/MessageContent";
import { isStop, messageErrorText, OwnErrorCode } from "../data/records/MessageError";
import { collectConversation } from "../data/requests/collectConversation";
import { updateConversation } from "../data/requests/conversationTasks";
import { getConversationInfo } from "../data/requests/getConversationInfo";
import type { ConversationEntity } from "../data/tables/coreTables";
import { currentAccount } from "../foundation/account";
import { AppBotUid, MessageSender } from "../foundation/enumerations";
import { logInfo } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { isUnknown } from "../foundation/requests/isUnknown";
import { services } from "../foundation/services";
import { until } from "../foundation/until";
import { text } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { showToast } from "../ui/overlay/showToast";
import { ConversationArtifacts } from "./artifacts/ConversationArtifacts";
import { ChatMessageList } from "./ChatMessageList";
import { NotSentError } from "./NotSentError";
import type { ChatReply } from "./replies/ChatReply";
import type { ChatStreamItem } from "./replies/ChatStreamItem";
import { streamTitle } from "./replies/streamTitle";

/** The conversation that a chat shows: its record, its messages, and the reply that is being written. */
export class OpenConversation extends Notifier {
  // The account's own, also when it ends while something of the conversation is still on its way.
  readonly #account = currentAccount.value;
  readonly #messages = services.chatItemStore;
  readonly #conversations = services.conversationRepository;
  readonly #sync = services.conversationSync;
  readonly #stopWatching: () => void;
  #loading?: Promise<boolean>;
  #starring: Promise<void> = Promise.resolve();
  #isStored = false;
  #isNameUnsent = false;
  #isLeft = false;
  /** It was temporary, and that mode has ended, or it was deleted: nothing of it may come back to the device. */
  #isForgotten = false;
  readonly messageList: ChatMessageList;
  readonly artifacts = new ConversationArtifacts(this);
  record: ConversationEntity;
  /** Hears each item of a reply as it arrives, before the screen shows it. */
  onItem?: (item: ChatStreamItem) => void;
  /** Hears that the question which is being asked has its place on the device. */
  onStored: (() => void) | undefined;
  /** The user has deleted it elsewhere in the app. */
  isDeleted = false;
  /** Another device had deleted it before anything of it came here. */
  isGone = false;
  /** The newest reply that was asked for here. */
  reply?: ChatReply;
  /** The messages come from the service, and the device has none to show meanwhile. */
  isLoadingMessages = false;
  /** The service's messages can't be had, and the device has none. `loadMessages` tries again. */
  lacksMessages = false;

  constructor(record: ConversationEntity) {
    super();
    logInfo("conversation", `init conversation ${record.id}`);
    this.record = record;
    this.messageList = new ChatMessageList(record.id);
    this.messageList.subscribe(() => this.notifyListenersSafely());
    const { temporaryChat } = services;
    const stopFollowing = temporaryChat.subscribe(() => {
      if (this.record.isIncognito && !temporaryChat.isOn) this.#forget();
    });
    this.onDispose(stopFollowing);
    this.#stopWatching = this.#conversations.watchConversationEntity(record.id, (row) => {
      this.isDeleted ||= this.#isStored && !row;
      this.#isStored = row !== undefined;
      if (row) this.#showRecord({ ...row, title: row.title || this.record.title });
      else if (this.isDeleted) this.#forget();
    });
  }

  get isGenerating(): boolean {
    return this.reply?.isFinished === false;
  }

  /** Ends the reply, as the stop button does. From now on a question only gets its place among the messages. */
  leave(): void {
    this.#isLeft = true;
    this.reply?.stop(OwnErrorCode.abandoned);
  }

  override dispose(): void {
    super.dispose();
    this.#stopWatching();
    this.messageList.dispose();
  }

  /** Resolves when the messages are known. Returns false when they can't be had now; the next call tries again. */
  loadMessages(): Promise<boolean> {
    this.#loading ??= this.#loadMessages().then((isLoaded) => {
      if (!isLoaded) this.#loading = undefined;
      return isLoaded;
    });
    return this.#loading;
  }

  /** Stores all of them or none, together with what they change in the conversation. */
  async addMessages(messages: readonly MessageData[], changes?: Partial<ConversationEntity>): Promise<boolean> {
    if (this.#isForgotten) return true;
    const { id } = this.record;
    const { uid } = this.#account;
    const rows = messages.map((content) => {
      const [sender, receiver] = content.sender === MessageSender.user ? [uid, id] : [id, uid];
      const { type, localCreateAt: timeStampMs } = content;
      return { msgUid: content.co?.itemId, sender, receiver, talker: id, timeStampMs, type, content };
    });
    if (!changes) return this.#messages.batchReplaceAllMessageEntitiesForConversation(rows, false);
    const record = { ...this.record, ...changes };
    const isStored = await this.#conversations.addMessages(id, this.#isStored ? changes : record, rows);
    if (isStored) this.#showRecord({ ...this.record, ...changes });
    return isStored;
  }

  /**
   * Makes this the conversation's reply and lets it begin once its messages are stored. Without them nothing is sent,
   * and it throws a `NotSentError`. Resolves when the list has the messages, since the next question hangs under them.
   * A new question names what the lists show of it.
   */
  async startReply(
    reply: ChatReply,
    messages: readonly MessageData[],
    changes?: Partial<ConversationEntity>,
  ): Promise<void> {
    const former = this.reply;
    this.reply = reply;
    logInfo("message", `set currentStreamingMessage ${reply.replyId}`);
    this.notifyListenersSafely();
    const isStored = await this.addMessages(messages, changes);
    if (!isStored || this.#isLeft) reply.stop();
    if (!isStored) {
      this.reply = former;
      throw new NotSentError(text(services.databaseAccess.hasLackedRoom ? "deviceFull" : "unknownErrorTryAgain"));
    }
    this.onStored?.();
    if (!reply.isFinished) void this.#followReply(reply);
    const last = messages.at(-1)!.co!.itemId!;
    await until(this, () => this.#isLeft || this.messageList.has(last));
  }

  /**
   * Keeps the conversation among the favourites or takes it out. It changes once the service has agreed, and the next
   * tap counts from there.
   */
  toggleFavorite(): Promise<void> {
    this.#starring = this.#starring.then(() => this.#toggleFavorite());
    return this.#starring;
  }

  async #toggleFavorite(): Promise<void> {
    const { id, isFavorite = false } = this.record;
    if (commonHandleRespError(await collectConversation({ action: !isFavorite, conversationId: id }))) return;
    showToast(text(isFavorite ? "favoriteRemovedNotice" : "favoriteAddedNotice"));
    this.save({ isFavorite: !isFavorite });
  }

  save(changes: Partial<ConversationEntity>): void {
    if (this.#isForgotten) return;
    // What the user has named before the service knew of it goes there with the next answer.
    if (changes.isLocal === false) this.#isNameUnsent = this.record.title !== undefined;
    this.#showRecord({ ...this.record, ...changes });
    void this.#conversations.updateConversationModel(this.record.id, this.#isStored ? changes : this.record);
  }

  /** Gives the service messages that it hasn't kept by itself. */
  sync(messages: readonly MessageData[]): void {
    if (!this.#isForgotten) void this.#sync.sync(this.record, messages);
  }

  /** Names the conversation unless it has a name. Goes on after the chat has been left: the history shows it. */
  async generateTitle(): Promise<void> {
    const { id, title: name, isIncognito } = this.record;
    if (isIncognito) return;
    if (name) return this.#isNameUnsent ? this.#sendName(name) : undefined;
    await this.#sync.settled(id); // the service names it by its messages
    let whole: string | undefined; // half a title is none
    for await (const { title, isWhole } of streamTitle(id)) {
      this.#showRecord({ ...this.record, title });
      if (isWhole) whole = title;
    }
    // Meanwhile the user may have given it another name.
    const stored = await this.#conversations.getConversationEntityById(id);
    if (stored?.title && stored.title !== whole) return this.#sendName(stored.title);
    if (whole) this.save({ title: whole });
    else this.#showRecord({ ...this.record, title: undefined });
  }

  /** The service has had no name for it, or another one. */
  async #sendName(title: string): Promise<void> {
    this.#showRecord({ ...this.record, title });
    const reply = await updateConversation({ conversationId: this.record.id, title });
    this.#isNameUnsent = commonHandleRespError(reply, false);
  }

  #forget(): void {
    this.#isForgotten = true;
    this.leave();
    this.notifyListenersSafely();
  }

  async #followReply(reply: ChatReply): Promise<void> {
    await reply.start();
    if (this.#account.hasEnded) return;
    if (!reply.error) reply.updateConversation();
    else if (!isStop(reply.error)) showToast(messageErrorText(reply.error), { type: "error" });
    this.notifyListenersSafely();
  }

  #showRecord(record: ConversationEntity): void {
    this.record = record;
    this.notifyListenersSafely();
  }

  async #loadMessages(): Promise<boolean> {
    const { id } = this.record;
    const [stored] = await Promise.all([this.#conversations.getConversationEntityById(id), this.messageList.load()]);
    const { isLocal, isIncognito } = stored ?? this.record;
    if (this.disposed || isLocal || isIncognito) return true;
    const remote = this.#sync.settled(id).then(() => this.#messages.loadRemoteMessages(id, true));
    if (this.messageList.shownIds.length > 0) return true;
    this.#showLoading(true);
    const isLoaded = await remote;
    if (!isLoaded && !this.disposed) await this.#dropIfGone();
    if (this.disposed) return isLoaded;
    await this.messageList.load();
    this.lacksMessages = !isLoaded;
    this.#showLoading(false);
    return isLoaded;
  }

  /** Another device may have deleted it since it was listed here. */
  async #dropIfGone(): Promise<void> {
    const { id, botUid } = this.record;
    if (botUid === AppBotUid.artist) return; // the picture bot always has its one conversation
    if (!isUnknown(await getConversationInfo({ conversationId: id })) || this.disposed) return;
    showToast(text("conversationGone"), { type: "error" });
    this.isGone = true;
    this.#forget();
    await this.#conversations.dropConversationEntity(id);
  }

  #showLoading(isLoading: boolean): void {
    this.isLoadingMessages = isLoading;
    this.notifyListenersSafely();
  }
}
