/*
 * Draws one row of the drawer's list: a tap opens the conversation through the host, a long press
 * shows its menu beside the row. Both actions get the same host, which decides what opening means
 * and how changes are reported.
 */
import { memo, useRef } from "react";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { useLongPress } from "../../ui/touch/useLongPress";
import { type ConversationHost, openConversation } from "../conversationActions";
import { showConversationMenu } from "../rows/showConversationMenu";
import styles from "./ConversationRow.module.css";

/**
 * `memo` compares both by identity, so a renamed conversation has to arrive as a new object to be
 * drawn.
 */
interface ConversationRowProps {
  conversation: ConversationEntity;
  host: ConversationHost;
}

/** A conversation by its title alone. */
export const ConversationRow = memo(function ConversationRow({ conversation, host }: ConversationRowProps) {
  const text = useTexts();
  // Anchors the menu. It is filled by the time a long press can happen, hence the `!` there.
  const row = useRef<HTMLButtonElement>(null);
  return (
    <TapOpacity
      {...useLongPress(() => showConversationMenu(row.current!, host, conversation))}
      ref={row}
      className={styles.row}
      onTap={() => openConversation(host, conversation)}
    >
      <span className={styles.title} dir="auto">
        {conversation.title || text("newChat")}
      </span>
    </TapOpacity>
  );
});
