import type { ConversationListItem } from "../data/records/ConversationListItem";
import { getConversationList } from "../data/requests/getConversationList";
import { AppBotUid } from "../foundation/enumerations";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { RefreshController } from "../ui/controls/lists/RefreshController";
import { pages } from "../ui/pages/pages";
import { builtInPersonaBot } from "./builtInPersonaBot";
import type { ChatInputHost } from "./ChatInputHost";
import { openChat } from "./openChat";
import { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

const firstPageSize = 15;
const furtherPageSize = 20;

/** The home page's input, whose questions begin new chats, and the service's share in its list of conversations. */
export class HomeChatViewModel extends Notifier implements ChatInputHost {
  readonly input = new VeskConversationInputViewModel();
  readonly botAvailable = true;
  readonly canSend = true;
  /** Whether the service has more conversations for the end of the list, and how it goes to load them. */
  readonly paging = new RefreshController();
  #listed = 0;

  constructor() {
    super();
    this.paging.loadNoData();
  }

  sendInputText(text: string): void {
    if (!text) return;
    const { usageModule } = builtInPersonaBot().botConfig.modelOptions;
    const parameters = { model: usageModule, bot_id: AppBotUid.persona, scene: "home" };
    services.eventTracker.reportEvent("chat_send_text_click", parameters);
    this.input.unfocusInput();
    // The text stays until the chat has it.
    const stopObserving = pages.observe(() => {
      stopObserving();
      this.input.setText("");
    });
    void openChat({ initialInput: { text } }).then(stopObserving);
  }

  /** The newest conversations take the place of what the device had of the service's list. */
  async refreshAllConversations(): Promise<void> {
    const askedAt = Date.now();
    const items = await this.#listConversations(firstPageSize, 0);
    if (!items?.length) return;
    await services.conversationRepository.refreshAllConversationList(items, askedAt);
    this.#listed = items.length;
    if (items.length === firstPageSize) this.paging.loadComplete();
    else this.paging.loadNoData();
  }

  async loadMoreConversations(): Promise<void> {
    const items = await this.#listConversations(furtherPageSize, this.#listed);
    if (!items) return this.paging.loadFailed();
    await services.conversationRepository.insertOrUpdateConversationList(items);
    this.#listed += items.length;
    if (items.length > 0) this.paging.loadComplete();
    else this.paging.loadNoData();
  }

  /** Undefined when the list can't be had, or is another account's by now. */
  async #listConversations(limit: number, offset: number): Promise<readonly ConversationListItem[] | undefined> {
    const { accountSession } = services;
    const uid = accountSession.activeUserUid;
    const reply = await getConversationList({ limit, offset });
    if (commonHandleRespError(reply, false) || accountSession.activeUserUid !== uid) return undefined;
    return reply.data?.itemsList ?? [];
  }
}
