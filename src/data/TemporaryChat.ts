import type { Account } from "../foundation/account";
import { hideBodies } from "../foundation/log/loggedBody";
import { logWarning } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";

/**
 * Whether new conversations are temporary: no list shows them, and they are gone when the mode ends. It is never
 * stored, so it ends with the app, and with the account.
 */
export class TemporaryChat extends Notifier {
  readonly #database = services.coreDatabase;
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
    hideBodies(on);
    this.notifyListenersSafely();
    if (!on) await this.#removeConversations();
  }

  async #removeConversations(): Promise<void> {
    const messages = this.#findMessages(); // this query comes before the next one
    await this.#conversations.deleteAllIncognitoConversation();
    await this.removePictures(await messages);
  }

  /** Takes the pictures of such messages, given as they were stored, off the device. */
  async removePictures(messages: readonly string[]): Promise<void> {
    const addresses = messages.flatMap((content) => content.match(/https?:\/\/[^\s"\\?)]+/g) ?? []);
    await Promise.all([...new Set(addresses)].map((address) => services.imageCache.removeFile(address)));
  }

  async #findMessages(): Promise<string[]> {
    try {
      const rows = await this.#database.run((sql) =>
        sql
          .selectFrom("message_entities")
          .select("content")
          .where("talker", "in", sql.selectFrom("conversation_entities").select("id").where("is_incognito", "=", 1))
          .execute(),
      );
      return rows.map(({ content }) => String(content));
    } catch (error) {
      logWarning("TemporaryChat", "The pictures stay until the cache is cleaned.", error);
      return [];
    }
  }
}
