import type { Notifier } from "../foundation/Notifier";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** What the input bar reads and does. The chat page's and the home page's view models are hosts. */
export interface ChatInputHost extends Notifier {
  readonly input: VeskConversationInputViewModel;
  /** False: the bot has been deleted. The bar is greyed and takes no input. */
  readonly botAvailable: boolean;
  /** False for the moment in which a message is being sent. */
  readonly canSend: boolean;
  /** A reply is being written: the bar shows the stop button. */
  readonly isGenerating?: boolean;
  /** The id of the sent question that the next one replaces: the bar shows the edit banner. */
  readonly editedMessageId?: string;
  /**
   * Sends the text. Accepted, it leaves the field; refused (a reply still runs, nothing but blanks), it stays. A send
   * that fails later puts it back and says why.
   */
  sendInputText(text: string): void;
  stopGenerating?(): void;
  cancelEditing?(): void;
}
