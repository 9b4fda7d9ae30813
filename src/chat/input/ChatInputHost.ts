import type { ChatBot } from "../../data/records/ChatBot";
import type { ConversationWithBot } from "../../data/stores/ConversationRepository";
import type { Notifier } from "../../foundation/Notifier";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** Whose input it is: a chat's or the home page's. What is typed and what goes with it stands in `input`. */
export interface ChatInputHost extends Notifier {
  readonly input: VeskConversationInputViewModel;
  /** Whom the questions go to. Undefined until it is known. */
  readonly bot: ChatBot | undefined;
  /** False for the moment in which a question is on its way. */
  readonly canSend: boolean;
  /** A reply is being written: the bar shows the stop button. */
  readonly isGenerating?: boolean;
  /** What the quick row offers to go on with. */
  readonly lastConversation?: ConversationWithBot | undefined;
  /**
   * Sends this text with all else that the input holds. Accepted, they leave the input; refused (a reply still runs,
   * nothing but blanks), they stay. What can't be sent after all comes back whole, with the reason.
   */
  sendInputText(text: string): void;
  stopGenerating?(): void;
  /** Lets the user talk as on the phone. */
  startRealtimeVoice(): void;
  /** Begins to keep new conversations out of the history, or ends that, and with it all that was said there. */
  toggleTemporaryChat(): void;
  /** Reports what the user does here. */
  trackChatEvent(name: string, parameters?: Readonly<Record<string, string>>): void;
}
