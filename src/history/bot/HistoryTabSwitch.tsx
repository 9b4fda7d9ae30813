/*
 * Draws the heading of a bot's history as a button that opens a menu with two choices. The chosen
 * tab lives in the view model: a menu item calls `switchTab`, and the heading takes its label from
 * the tab it watches there.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Menu } from "../../ui/overlay/Menu";
import { showPopover } from "../../ui/overlay/showPopover";
import { Icon } from "../../ui/theme/Icon";
import type { BotConversationHistoryViewModel } from "./BotConversationHistoryViewModel";
import styles from "./HistoryTabSwitch.module.css";

/**
 * `as const` keeps the shift a fixed pair, not an array of any length.
 */
const belowTheTitle = { shift: [8, 0] } as const;

/** The page's title, which says what is listed. A tap changes that. */
export function HistoryTabSwitch({ history }: { history: BotConversationHistoryViewModel }) {
  const text = useTexts();
  const tab = useNotifier(history, ({ tab }) => tab);
  // The order counts: the label below picks by index, 0 for "all" and 1 for any other tab, and the
  // menu places its "line" entry between the same two.
  const items = [
    { label: text("allHistory"), onTap: () => history.switchTab("all") },
    { label: text("starredChats"), onTap: () => history.switchTab("favorite") },
  ] as const;
  const { label } = items[tab === "all" ? 0 : 1];
  return (
    <TapOpacity
      className={styles.title}
      aria-haspopup="menu"
      onTap={({ currentTarget }) =>
        showPopover(currentTarget, <Menu items={[items[0], "line", items[1]]} card />, {
          label,
          placing: belowTheTitle,
        })
      }
    >
      <span className={styles.label}>{label}</span>
      <Icon name="v3/line/arrow_down" size={12} className={styles.arrow} />
    </TapOpacity>
  );
}
