import type { MessageData } from "../../data/records/MessageContent";
import { type MessageError, OwnErrorCode, stopError } from "../../data/records/MessageError";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";

/** How long the device may keep what has arrived in memory only, in ms. */
const longestUnsaved = 500;

const growing = new Map<string, ReplyPartNotifier>();

/** What writes one message of a reply. Every row that shows the message follows it, in whichever chat the row is. */
export class ReplyPartNotifier<Message extends MessageData = MessageData> extends Notifier {
  readonly #store = services.chatItemStore;
  readonly #itemId: string;
  #savedAt = performance.now();
  message: Message;
  isFinished = false;

  constructor(message: Message) {
    super();
    this.message = message;
    this.#itemId = message.co?.itemId ?? "";
    growing.set(this.#itemId, this);
  }

  /** What writes the message with this item id right now. */
  static find(itemId: string): ReplyPartNotifier | undefined {
    return growing.get(itemId);
  }

  /** The message has grown. */
  update(message: Message): void {
    this.message = message;
    if (performance.now() - this.#savedAt >= longestUnsaved) void this.save();
    this.notifyListenersSafely();
  }

  /** Should the app end now, the stored message says that it was stopped. */
  save(): Promise<boolean> {
    this.#savedAt = performance.now();
    const { message } = this;
    const error = this.isFinished ? message.error : stopError(OwnErrorCode.abandoned);
    const extra = message.error && JSON.stringify(message.error);
    return this.#store.saveGrowingReply(this.#itemId, { content: { ...message, error }, extra });
  }

  /** The message is complete, or as complete as it gets. */
  finishReply(error?: MessageError): void {
    this.isFinished = true;
    this.message = { ...this.message, error };
    void this.#saveEnd();
    this.notifyListenersSafely();
    this.dispose();
  }

  async #saveEnd(): Promise<void> {
    if (!(await this.save())) {
      await services.databaseAccess.owned(); // another tab may have the databases for a while
      await this.save();
    }
    growing.delete(this.#itemId); // until here a chat that opens may have read the row as it was before
  }
}
