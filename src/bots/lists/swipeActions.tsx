/*
 * Supplies the buttons that a swipe on a bot's row offers. The star reads its state from the
 * shared `userBots` and hands the opposite to `setBotFavorite`, so the button keeps no state of
 * its own. The buttons for the user's own bots pass the work on to the caller, the editor and the
 * delete dialog.
 */
import type { ChatBot } from "../../data/records/ChatBot";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SwipeAction } from "../../ui/controls/lists/SwipeAction";
import { EditBotFrom, EditBotType } from "../editor/BotEditorRequest";
import { openBotEditor } from "../editor/openBotEditor";
import { isFavorite } from "../UserBots";
import { confirmDeleteBot } from "./confirmDeleteBot";
import { setBotFavorite } from "./setBotFavorite";

/** Sets the bot's star, or takes it away. Shows the latest state of the star, also when the list's copy is older. */
export function FavoriteAction({ bot }: { bot: ChatBot }) {
  const text = useTexts();
  const { userBots } = services.userBotsManager;
  // The shared record goes before the one in the row. `bot` itself is used only when the map has
  // no bot with this uid.
  const isMarked = useNotifier(userBots, ({ value }) => isFavorite(value.botsByUid.get(bot.uid) ?? bot));
  return (
    <SwipeAction
      icon={isMarked ? "v3/fill/un_favorite" : "v3/line/favorite"}
      label={text(isMarked ? "unfavorite" : "favorite")}
      look={isMarked ? "danger" : "dark"}
      onTap={() => setBotFavorite(bot, !isMarked)}
    />
  );
}

interface OwnBotActionsProps {
  bot: ChatBot;
  onOpen: () => unknown;
}

/**
 * What the first button does is up to the list, through `onOpen`; editing and deleting are the
 * same wherever the row stands.
 */
export function OwnBotActions({ bot, onOpen }: OwnBotActionsProps) {
  const text = useTexts();
  return (
    <>
      <SwipeAction icon="v3/line/message" label={text("startChat")} look="brand" onTap={onOpen} />
      <SwipeAction
        icon="v3/line/text_edit"
        label={text("editBot")}
        look="dark"
        onTap={() => openBotEditor({ type: EditBotType.editBot, from: EditBotFrom.myBots, bot })}
      />
      <SwipeAction
        icon="v3/line/delete"
        label={text("deleteButton")}
        look="danger"
        onTap={() => confirmDeleteBot(bot)}
      />
    </>
  );
}
