import type { MessageData } from "../data/records/MessageContent";
import type { ConversationEntity } from "../data/tables/coreTables";
import { MessageSender } from "../foundation/enumerations";
import { logInfo } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { ChatMessageList } from "./ChatMessageList";
import { streamTitle } from "./streamTitle";

/** The conversation that a chat shows: its record and its messages. What is stored of it belongs to one account. */
export class OpenConversation extends Notifier {
  readonly #accountUid = services.accountSession.activeUserUid;
  readonly #stopWatching: () => void;
  #loading?: Promise<boolean>;
  #isStored = false;
  readonly messageList: ChatMessageList;
  record: ConversationEntity;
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
    this.#stopWatching = services.conversationRepository.watchConversationEntity(record.id, (row) => {
      this.#isStored = row !== undefined;
      if (row) this.#showRecord({ ...row, title: row.title || this.record.title });
    });
  }

  override dispose(): void {
    super.dispose();
    this.#stopWatching();
    this.messageList.dispose();
  }

  /** Resolves when the messages are known. Answers false when they can't be had now; the next call tries again. */
  loadMessages(): Promise<boolean> {
    this.#loading ??= this.#loadMessages().then((isLoaded) => {
      if (!isLoaded) this.#loading = undefined;
      return isLoaded;
    });
    return this.#loading;
  }

  /** Stores all of them or none. */
  addMessages(messages: readonly MessageData[]): Promise<boolean> {
    const { id } = this.record;
    if (!this.#belongsToAccount) return Promise.resolve(false);
    const rows = messages.map((content) => {
      const [sender, receiver] =
        content.sender === MessageSender.user ? [this.#accountUid, id] : [id, this.#accountUid];
      const { type, localCreateAt: timeStampMs } = content;
      return { msgUid: content.co?.itemId, sender, receiver, talker: id, timeStampMs, type, content };
    });
    return services.chatItemStore.batchReplaceAllMessageEntitiesForConversation(rows, false);
  }

  save(changes: Partial<ConversationEntity>): void {
    this.#showRecord({ ...this.record, ...changes });
    if (!this.#belongsToAccount) return;
    void services.conversationRepository.updateConversationModel(
      this.record.id,
      this.#isStored ? changes : this.record,
    );
  }

  /** Names the conversation unless it has a name. Goes on after the chat has been left: the history shows it. */
  async generateTitle(): Promise<void> {
    if (this.record.title || this.record.isIncognito || !this.#belongsToAccount) return;
    for await (const title of streamTitle(this.record.id)) this.#showRecord({ ...this.record, title });
    if (this.record.title) this.save({ title: this.record.title });
  }

  get #belongsToAccount(): boolean {
    return services.accountSession.activeUserUid === this.#accountUid;
  }

  #showRecord(record: ConversationEntity): void {
    this.record = record;
    this.notifyListenersSafely();
  }

  async #loadMessages(): Promise<boolean> {
    const { chatItemStore, conversationRepository } = services;
    const { id } = this.record;
    const [stored] = await Promise.all([conversationRepository.getConversationEntityById(id), this.messageList.load()]);
    const { isLocal, isIncognito } = stored ?? this.record;
    if (this.disposed || isLocal || isIncognito) return true;
    const remote = chatItemStore.loadRemoteMessages(id, true);
    if (this.messageList.shownIds.length > 0) return true;
    this.#showLoading(true);
    const isLoaded = await remote;
    if (this.disposed) return isLoaded;
    await this.messageList.load();
    this.lacksMessages = !isLoaded;
    this.#showLoading(false);
    return isLoaded;
  }

  #showLoading(isLoading: boolean): void {
    this.isLoadingMessages = isLoading;
    this.notifyListenersSafely();
  }
}
