/*
 * Draws the top of the drawer: a search field that is only a picture, the recent bots, and two
 * entries to the bot pages. The bots come from `useRecentBots`, which also supplies a recommended
 * one for a new user. The bot rows and the two entries call `close` before they go on, while the
 * search pushes its page without it.
 */
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { SearchField } from "../../ui/controls/SearchField";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { BotRow } from "../../ui/pictures/BotRow";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import { Tappable } from "../../ui/touch/Tappable";
import styles from "./DrawerBots.module.css";
import { useRecentBots } from "./useRecentBots";

/** The way to the search, and to the user's bots. */
export function DrawerBots({ close }: { close: () => void }) {
  const text = useTexts();
  const bots = useRecentBots();
  // Builds a tap handler, and nothing runs until the tap. The path type admits just these two
  // pages, so a mistyped one fails to compile.
  const leave = (event: string, path: "/my_bot_list" | "/bot_explore") => () => {
    services.eventTracker.reportEvent(event);
    close();
    void pages.push(path);
  };
  // Curried like `leave`, so that each row gets a handler bound to its own bot.
  const openBot = (botUid: string) => () => {
    close();
    void services.openChat({ botUid });
  };
  // The search field is `inert`, so it takes neither focus nor taps and is hidden from screen
  // readers. The `Tappable` beside it receives the tap and carries the label instead.
  return (
    <div className={styles.bots}>
      <div className={styles.search}>
        <div inert>
          <SearchField value="" onChange={() => {}} />
        </div>
        <Tappable
          className={styles.button}
          ariaLabel={text("search")}
          onTap={() => pages.push("/home/drawer_history")}
        />
      </div>
      {bots.map((bot) => (
        <BotRow key={bot.uid} bot={bot} avatarSize={24} onTap={openBot(bot.uid)} />
      ))}
      <Entry
        icon="v3/line/bot_mine"
        label={text("myBots")}
        onTap={leave("chat_menu_history_my_bots_click", "/my_bot_list")}
      />
      <Entry
        icon="v3/line/bot_explore"
        label={text("explore")}
        onTap={leave("chat_menu_history_explore_click", "/bot_explore")}
      />
    </div>
  );
}

function Entry({ icon, label, onTap }: { icon: IconName; label: string; onTap: () => void }) {
  return (
    <TapOpacity className={styles.entry} onTap={onTap}>
      <Icon name={icon} size={24} />
      <span className={styles.label}>{label}</span>
    </TapOpacity>
  );
}
