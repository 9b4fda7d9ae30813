import type { Account } from "../foundation/account";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";

/**
 * Whether new conversations are temporary: no list shows them, and they are gone when the mode ends. It is never
 * stored, so it ends with the app, and with the account.
 */
export class TemporaryChat extends Notifier {
  readonly #conversations = services.conversationRepository;
  isOn = false;

  constructor({ lifetime }: Account) {
    super();
    lifetime.addEventListener("abort", () => void this.setTemporaryChat(false));
  }

  /** Chats that show a temporary conversation leave it when the mode ends. Resolves when the device has none left. */
  async setTemporaryChat(on: boolean): Promise<void> {
    if (on === this.isOn) return;
    this.isOn = on;
    this.notifyListenersSafely();
    if (!on) await this.#conversations.deleteAllIncognitoConversation();
  }
}
