/*
 * Lists the kept conversations of one bot and closes with the id of the one that is tapped. The
 * list comes from a watch on the repository, so deleting, whether of one card or of everything,
 * changes no state here: the repository reports the new list and the page redraws. The current
 * conversation is only marked and can be chosen like the others.
 */
import { useEffect, useState } from "react";
import type { ConversationEntity } from "../../../data/tables/coreTables";
import { AppBotUid } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { text as currentText } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { EmptyStateView } from "../../../ui/controls/EmptyStateView";
import { KeyedList } from "../../../ui/controls/lists/KeyedList";
import { AppPageFrame } from "../../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { showConfirmDialog } from "../../../ui/overlay/showConfirmDialog";
import type { ParametersOf } from "../../../ui/pages/routes";
import { usePage } from "../../../ui/pages/usePage";
import { showNotStored } from "../../../ui/showNotStored";
import { HistoryCard } from "./HistoryCard";
import styles from "./MakeItMoreHistoryPage.module.css";

/**
 * Deletes all conversations of this bot, not only those that are drawn, once the user has
 * confirmed. A refusal changes nothing.
 */
async function clearHistory(): Promise<void> {
  const { conversationRepository } = services;
  const isSure = await showConfirmDialog({
    title: currentText("deleteConfirm"),
    content: currentText("moreHistoryClearExplanation"),
    confirmText: currentText("deleteButton"),
  });
  // The repository answers whether it worked. A false answer brings up the notice.
  if (isSure && !(await conversationRepository.deleteConversationList(AppBotUid.makeItMore))) showNotStored();
}

/** The conversations in which pictures become stronger, each with its newest picture. */
export default function MakeItMoreHistoryPage({ currentConversationId }: ParametersOf<"/make_it_more/history">) {
  const text = useTexts();
  const page = usePage();
  // Undefined until the repository first reports, which is different from an empty list.
  const [conversations, setConversations] = useState<readonly ConversationEntity[]>();
  // The watch returns the function that ends it, and React calls that when the page goes. The
  // empty dependencies keep one watch for the page's whole life.
  useEffect(
    () => services.conversationRepository.watchConversationList(setConversations, { botUid: AppBotUid.makeItMore }),
    [],
  );
  // False while the list is still unknown, so the text for an empty history doesn't flash up
  // before the first report. The page shows a list without items until then.
  const isEmpty = conversations?.length === 0;
  const clear = !isEmpty && (
    <SizedAssetIcon
      name="v3/line/clear"
      ariaLabel={text("commonClear")}
      iconSize={20}
      boxSize={44}
      onTap={clearHistory}
    />
  );
  return (
    <AppPageFrame top={<TopBar title={text("history")} actions={clear} />}>
      {isEmpty ? (
        <EmptyStateView text={text("noHistoryYet")} />
      ) : (
        <KeyedList
          items={conversations ?? []}
          keyOf={({ id }) => id}
          className={styles.list}
          ariaLabel={text("history")}
          footer={<div />}
        >
          {(conversation) => (
            <HistoryCard
              conversation={conversation}
              isCurrent={conversation.id === currentConversationId}
              onTap={() => page.close(conversation.id)}
            />
          )}
        </KeyedList>
      )}
    </AppPageFrame>
  );
}
