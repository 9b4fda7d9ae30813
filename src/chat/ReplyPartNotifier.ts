import type { TextMessageData } from "../data/records/MessageContent";
import type { MessageError } from "../data/records/MessageError";
import { agentStatusList } from "../data/records/messageParts";
import { AgentStatusType } from "../foundation/enumerations";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import type { ChatStreamItem } from "./ChatStreamItem";

/** How long the device may keep what has arrived in memory only, in ms. */
const longestUnsaved = 500;

const growing = new Map<string, ReplyPartNotifier>();

/** One message of a reply while it grows. Every row that shows it follows it, in whichever chat the row is. */
export class ReplyPartNotifier extends Notifier {
  readonly #itemId: string;
  #savedAt = Date.now();
  message: TextMessageData;
  isFinished = false;

  constructor(message: TextMessageData) {
    super();
    this.message = message;
    this.#itemId = message.co?.itemId ?? "";
    growing.set(this.#itemId, this);
  }

  static find(itemId: string): ReplyPartNotifier | undefined {
    return growing.get(itemId);
  }

  applyStreamItem({ text, agentStatus, sources, suggestions }: ChatStreamItem): void {
    const { message } = this;
    const isStep = agentStatus && agentStatus.type !== AgentStatusType.unknown;
    this.message = {
      ...message,
      message: message.message + text,
      agentStatuses: isStep ? [...agentStatusList(message), agentStatus] : message.agentStatuses,
      sources: sources ?? message.sources,
      suggestions: suggestions ?? message.suggestions,
    };
    if (Date.now() - this.#savedAt >= longestUnsaved) void this.save();
    this.notifyListenersSafely();
  }

  save(): Promise<boolean> {
    this.#savedAt = Date.now();
    const { message } = this;
    const extra = message.error && JSON.stringify(message.error);
    return services.chatItemStore.saveGrowingReply(this.#itemId, { content: message, extra });
  }

  /** The message is complete, or as complete as it gets. */
  finishReply(error?: MessageError): void {
    this.isFinished = true;
    this.message = { ...this.message, error };
    // A chat that opens in this moment may have read the row as it was before.
    void this.save().then(() => growing.delete(this.#itemId));
    this.notifyListenersSafely();
    this.dispose();
  }
}
