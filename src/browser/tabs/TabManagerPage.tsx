/*
 * Lays out the browser's tabs as a grid of cards, with a bar for going back, adding a tab and
 * closing all. The page holds no tab data: it reads the view model through useNotifier and sends
 * the taps back to it. The grid waits for a measured width, which also decides its columns, and
 * scrolls to the current tab when it first has cards.
 */
import { useLayoutEffect, useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { KeyedGrid } from "../../ui/controls/lists/KeyedGrid";
import type { KeyedListHandle } from "../../ui/controls/lists/KeyedList";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { useElementSize } from "../../ui/controls/useElementSize";
import type { ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { useBackHandler } from "../../ui/pages/usePage";
import { TabCard } from "./TabCard";
import styles from "./TabManagerPage.module.css";
import { TabManagerViewModel } from "./TabManagerViewModel";

export const model = (_: ParametersOf<"/browser/tabs">, page: PageHandle) => new TabManagerViewModel(page);

const size = { iconSize: 24, boxSize: 44 };

/** All tabs of the browser, each as it was last seen. */
export default function TabManagerPage({ model: manager }: { model: TabManagerViewModel }) {
  const text = useTexts();
  const { tabs, currentTabId, canAdd } = useNotifier(manager, ({ tabs, currentTabId, canAdd }) => ({
    tabs,
    currentTabId,
    canAdd,
  }));
  // The size decides the columns below: 390 x 800 gives 2, while 500 x 400 is wider than tall and
  // gives 3, as does 700. From 840 on there are 6.
  const [page, { width, height }] = useElementSize<HTMLDivElement>();
  const grid = useRef<KeyedListHandle>(null);
  // The grid exists only once there is a width, and the tabs may come later than that, so
  // scrolling has to wait for both.
  const isFilled = tabs.length > 0 && width > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the first tabs bring the current one into view
  useLayoutEffect(() => {
    // Runs before the browser paints, so the grid isn't first seen at its top. The key is a string
    // because keyOf makes strings of the ids. Tabs that are closed later don't move the grid.
    if (isFilled) grid.current?.scrollToKey(String(currentTabId), "center");
  }, [isFilled]);
  // Going back doesn't just drop this page. It takes the same way as the button in the bar:
  // leave() looks up the current tab and puts it in this page's place.
  useBackHandler(() => {
    void manager.leave();
    return true;
  });
  return (
    <AppPageFrame>
      <div ref={page} className={styles.page}>
        {width > 0 && (
          <KeyedGrid
            ref={grid}
            items={tabs}
            keyOf={({ id }) => String(id)}
            columns={width < 600 && width < height ? 2 : width < 840 ? 3 : 6}
            gap={12}
            className={styles.grid}
            ariaLabel={text("browserTabs")}
          >
            {(tab) => (
              <TabCard
                tab={tab}
                isCurrent={tab.id === currentTabId}
                onTap={() => manager.open(tab)}
                onClose={() => manager.remove(tab)}
              />
            )}
          </KeyedGrid>
        )}
        <nav className={styles.bar}>
          <SizedAssetIcon
            {...size}
            name="v3/line/browser_back"
            ariaLabel={text("commonBack")}
            onTap={() => manager.leave()}
          />
          <SizedAssetIcon
            {...size}
            name="v3/line/add"
            ariaLabel={text("newBrowserTab")}
            className={canAdd ? "" : styles.disabled}
            onTap={canAdd ? () => manager.add() : undefined}
          />
          <SizedAssetIcon
            {...size}
            name="v3/line/clear_history"
            ariaLabel={text("closeAllTabs")}
            onTap={() => manager.clear()}
          />
        </nav>
      </div>
    </AppPageFrame>
  );
}
