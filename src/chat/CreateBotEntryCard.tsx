/*
 * Draws a card that opens the bot editor on one tap and sends itself away on another. The page in
 * `from` picks a setting key; the card reads that setting to decide whether to draw anything, and
 * the second tap writes true to it.
 */
import { useEffect } from "react";
import { services } from "../foundation/services";
import { useSetting, writeSetting } from "../foundation/storage/readSetting";
import { useTexts } from "../l10n/useTexts";
import { TapOpacity } from "../ui/controls/TapOpacity";
import { Icon } from "../ui/theme/Icon";
import styles from "./CreateBotEntryCard.module.css";

/**
 * Each page has its own key, so hiding the card on one leaves it on the other.
 */
const hidings = {
  chatPage: "hideChatPageCreateBotEntry",
  explorePage: "hideExplorePageCreateBotEntry",
} as const;

/** Invites to make a bot, until the user sends it away. */
export function CreateBotEntryCard({ from }: { from: keyof typeof hidings }) {
  const text = useTexts();
  const isHidden = useSetting(hidings[from]);
  // Reports again only when `from` or `isHidden` changes, not on each render.
  useEffect(() => {
    if (from === "chatPage" && !isHidden) services.eventTracker.reportEvent("bots_chat_page_entry_show");
  }, [from, isHidden]);
  // The return stands below the hooks because React needs the same hooks in every render.
  if (isHidden) return null;

  function create() {
    void services.openBotEditor({ type: "new-bot", from: "home-page" });
    services.eventTracker.reportEvent("create_bot_entry_click", { from });
  }
  return (
    <div className={styles.card}>
      <TapOpacity className={styles.invitation} onTap={create}>
        <span className={styles.plus}>
          <Icon name="v3/line/add_boxed" size={16} />
        </span>
        {text("createOwnBot")}
        <Icon name="v5/line/arrow_right" size={16} />
      </TapOpacity>
      <TapOpacity className={styles.hide} onTap={() => writeSetting(hidings[from], true)}>
        {text("dontRemindMe")}
      </TapOpacity>
    </div>
  );
}
