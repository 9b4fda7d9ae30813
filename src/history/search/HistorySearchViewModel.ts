import type { ConversationEntity } from "../../data/tables/coreTables";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { ConversationSearch } from "../ConversationSearch";
import { type ConversationHost, storeConversation } from "../conversationActions";

/** How long the user has to pause before the service is asked, in ms. */
const pause = 300;

/** A search through all conversations, as one types. */
export class HistorySearchViewModel extends Notifier implements ConversationHost {
  readonly place = "search";
  readonly search = new ConversationSearch();
  #timer?: ReturnType<typeof setTimeout>;
  typed = "";

  constructor(typed = "") {
    super();
    void services.userBotsManager.ownBots.open(); // the search for bots knows only what the device has
    if (typed) this.type(typed);
  }

  get kept(): string {
    return this.typed;
  }

  type(typed: string): void {
    this.typed = typed;
    clearTimeout(this.#timer);
    const keyword = typed.trim();
    if (keyword) {
      this.search.expect(keyword);
      this.#timer = setTimeout(() => this.search.search(keyword), pause);
    } else {
      this.search.clear();
    }
    this.notifyListenersSafely();
  }

  async openConversation(found: ConversationEntity): Promise<void> {
    void services.openChat({ conversation: await storeConversation(found) });
  }

  showChange(id: string, changes: Partial<ConversationEntity> | undefined): void {
    this.search.showChange(id, changes);
  }

  override dispose(): void {
    clearTimeout(this.#timer);
    this.search.dispose();
    super.dispose();
  }
}
