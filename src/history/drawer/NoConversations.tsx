/*
 * Fills the drawer's list when it has neither favourites nor other conversations, and picks one of
 * three views by the loading state of `list.all`. Retry goes through `requestRefresh` of the whole
 * view model, and the button hands over to `startChat` from the drawer's owner.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { FailureView } from "../../ui/controls/FailureView";
import { Icon } from "../../ui/theme/Icon";
import type { ConversationListViewModel } from "../ConversationListViewModel";
import { HistorySkeleton } from "../rows/HistorySkeleton";
import styles from "./NoConversations.module.css";

interface NoConversationsProps {
  list: ConversationListViewModel;
  startChat: () => void;
}

/** In place of the conversations: the service is still asked for them, can't be reached, or has none. */
export function NoConversations({ list, startChat }: NoConversationsProps) {
  const text = useTexts();
  const state = useNotifier(list.all, ({ state }) => state);
  // Loading and failure come first, because the list is empty in those states too. The invitation
  // below would otherwise claim that there are no chats before the service has answered.
  if (state === "loading") return <HistorySkeleton />;
  if (state === "failed") return <FailureView onRetry={() => list.requestRefresh()} />;
  return (
    <div className={styles.empty}>
      <Icon name="v3/other/history_empty" size={100} />
      <p className={styles.text}>{text("noChatYet")}</p>
      <AppPillButton label={text("startChat")} size="small" onTap={startChat} />
    </div>
  );
}
