/*
 * Shows the browser's menu in a sheet, with the entries that the page's components offer first and
 * the general ones for history, sharing and reloading after them. The entries are gathered while
 * the menu is drawn, and a tap closes the sheet before it runs the entry's action.
 */
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { videoSummariesOf } from "../videos/videoSummaryOf";
import type { BrowserMenuItem } from "./BrowserPageComponent";
import type { BrowserViewModel } from "./BrowserViewModel";
import { shareCurrentPage } from "./shareCurrentPage";
import styles from "./showBrowserActionMenu.module.css";

/** What can be done with the page, and the way to the pages that were visited. */
export function showBrowserActionMenu(browser: BrowserViewModel): void {
  videoSummariesOf(browser).closeSheet(); // one sheet at a time
  void showAppSheet(<BrowserActionMenu browser={browser} />, { title: textOf("menu") });
}

function BrowserActionMenu({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  const sheet = usePage();
  // Components without menu items add nothing, and the others keep the order of
  // browser.components. The icon is the React key further down, so two entries must not share one.
  const items: readonly BrowserMenuItem[] = [
    ...browser.components.flatMap(({ menuItems = [] }) => menuItems),
    {
      icon: "v3/line/history",
      label: text("history"),
      // The promise is handed on without waiting: the history page's result is the page to go to,
      // and openResult receives it while the user is still choosing.
      onTap: () => browser.openResult(pages.push("/history")),
    },
    { icon: "v3/line/share", label: text("share"), onTap: () => shareCurrentPage(browser) },
    { icon: "v3/line/refresh", label: text("refresh"), onTap: () => browser.refresh() },
  ];
  return (
    <div className={styles.items}>
      {items.map(({ icon, label, onTap }) => (
        <TapOpacity
          key={icon}
          className={styles.item}
          onTap={() => {
            // The menu goes first, since an action may open a page itself, as the history entry
            // does, and the menu should not be open under it.
            sheet.close();
            onTap();
          }}
        >
          <span className={styles.tile}>
            <Icon name={icon} size={24} />
          </span>
          {label}
        </TapOpacity>
      ))}
    </div>
  );
}
