import type { ConversationEntity } from "../data/tables/coreTables";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { ConversationPages } from "./ConversationPages";
import type { ConversationHost } from "./conversationActions";

/** All conversations, and apart from them the favourites. Its maker disposes of it. */
export class ConversationListViewModel extends Notifier implements ConversationHost {
  readonly #conversations = services.conversationRepository;
  readonly place = "drawer";
  readonly all = new ConversationPages();
  /** Undefined until the device has answered. */
  favorites: readonly ConversationEntity[] | undefined;
  areFavoritesExpanded = false;

  /** Keeps both lists up to date with the device until the answer is called. What shows them does so. */
  follow(): () => void {
    const stopFollowing = this.all.follow();
    const stopWatching = this.#conversations.watchConversationList(
      (favorites) => {
        this.favorites = favorites;
        this.notifyListenersSafely();
      },
      { onlyFavorites: true },
    );
    return () => {
      stopFollowing();
      stopWatching();
    };
  }

  /** Lists anew what the service has. */
  requestRefresh(): Promise<void> {
    return this.all.refresh();
  }

  requestLoadMore(): Promise<void> {
    return this.all.loadMore();
  }

  expandFavorites(): void {
    this.#showAllFavorites(true);
  }

  collapseFavorites(): void {
    this.#showAllFavorites(false);
  }

  openConversation(conversation: ConversationEntity): Promise<void> {
    return services.openChat({ conversation });
  }

  override dispose(): void {
    super.dispose();
    this.all.dispose();
  }

  #showAllFavorites(all: boolean): void {
    this.areFavoritesExpanded = all;
    this.notifyListenersSafely();
  }
}
