import { Notifier } from "../../foundation/Notifier";
import type { ChatInput } from "./ChatInput";

/** Questions that couldn't be sent after their chat had been left. They wait until their conversation is open again. */
export class UnsentQuestions extends Notifier {
  #waiting: readonly { readonly conversationId: string; readonly input: ChatInput }[] = [];

  add(conversationId: string, input: ChatInput): void {
    this.#waiting = [...this.#waiting, { conversationId, input }];
    this.notifyListenersSafely();
  }

  take(conversationId: string): ChatInput[] {
    const taken = this.#waiting.filter((each) => each.conversationId === conversationId);
    this.#waiting = this.#waiting.filter((each) => !taken.includes(each));
    return taken.map(({ input }) => input);
  }
}
