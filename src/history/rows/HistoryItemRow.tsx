/*
 * Draws a conversation as a two-part row: a large area that opens it on a tap, and a button for
 * its menu. A long press on the large area and a tap on the button lead to the same menu, anchored
 * to the whole row. The host takes part in both actions, and its `place` also decides what
 * `Origin` shows in the last line.
 */
import { memo, useRef } from "react";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { RelativeTime } from "../../l10n/RelativeTime";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { BotAvatar } from "../../ui/pictures/BotAvatar";
import { Icon } from "../../ui/theme/Icon";
import { useLongPress } from "../../ui/touch/useLongPress";
import { type ConversationHost, openConversation } from "../conversationActions";
import styles from "./HistoryItemRow.module.css";
import { historyReadingSource } from "./historyReadingSource";
import { showConversationMenu } from "./showConversationMenu";

/**
 * `memo` compares these by identity. In a long list only rows with a new conversation object,
 * another host or a changed `isCurrent` are drawn again from above; what a row watches by itself
 * still updates it.
 */
interface HistoryItemRowProps {
  conversation: ConversationEntity;
  host: ConversationHost;
  /** It is the one that is open. */
  isCurrent?: boolean;
}

/** A conversation in a list, with its last words, where it comes from, and when it was used. */
export const HistoryItemRow = memo(function HistoryItemRow({
  conversation,
  host,
  isCurrent = false,
}: HistoryItemRowProps) {
  const text = useTexts();
  // Sits on the outer element, which holds both the tap area and the menu button. They are
  // siblings, so a tap on the button doesn't also open the conversation.
  const row = useRef<HTMLDivElement>(null);
  // An empty title gets the "newChat" text, and an empty or absent digest leaves out its line
  // altogether.
  const { title, digest, updatedAtMs } = conversation;
  const showMenu = () => showConversationMenu(row.current!, host, conversation, isCurrent);
  return (
    <div ref={row} className={styles.row}>
      <TapOpacity
        {...useLongPress(showMenu)}
        className={styles.content}
        aria-current={isCurrent || undefined}
        onTap={() => openConversation(host, conversation)}
      >
        <span className={styles.words}>
          {isCurrent && <span className={styles.current}>{text("current")}</span>}
          <span className={styles.title} dir="auto">
            {title || text("newChat")}
          </span>
        </span>
        {digest && (
          <span className={styles.words}>
            <span className={styles.digest} dir="auto">
              {digest}
            </span>
          </span>
        )}
        <span className={styles.origin}>
          <Origin conversation={conversation} host={host} />
          <time>
            <RelativeTime timeMs={updatedAtMs} />
          </time>
        </span>
      </TapOpacity>
      <SizedAssetIcon
        name="v3/line/action_more"
        ariaLabel={text("menu")}
        iconSize={20}
        className={styles.more}
        onTap={showMenu}
      />
    </div>
  );
});

/**
 * A bot's page tells what each conversation was about, every other list with whom it was. The bot's name comes with the
 * service's list; until then it is the one that the device knows.
 */
function Origin({ conversation, host }: Pick<HistoryItemRowProps, "conversation" | "host">) {
  const { botUid, botName, botAvatarUrl } = conversation;
  // Selects a single bot, not the whole map. It is undefined for a bot that the device doesn't
  // know; the row then relies on what the conversation itself carries.
  const known = useNotifier(services.userBotsManager.userBots, ({ value }) => value.botsByUid.get(botUid));
  // On a bot's page a conversation with a reading source shows an icon and the source's name. With
  // none, or in the drawer or the search, `source` is undefined and the avatar and bot name
  // appear. The name falls through in that order: source, `botName`, then the known bot.
  const source = host.place === "bot" ? historyReadingSource(conversation) : undefined;
  return (
    <>
      {source ? (
        <Icon name={source.kind === "pdf" ? "v3/line/pdf" : "v3/line/network"} size={12} />
      ) : (
        <BotAvatar uid={botUid} logoUrl={botAvatarUrl ?? known?.logoUrl} size={12} />
      )}
      <span className={styles.name} dir="auto">
        {source?.name ?? botName ?? known?.name}
      </span>
    </>
  );
}
