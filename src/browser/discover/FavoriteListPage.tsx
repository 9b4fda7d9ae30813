/*
 * Shows the bookmarks as rows that can be opened, edited, pinned or deleted, and lets the user add
 * one. The rows come from `bookmarks.list` through a notifier, so the handlers write to
 * `bookmarks` and keep no list of their own. A write that answers with a falsy value ends in
 * `showNotStored`. Where a browser page lies directly below, a tap closes this page and hands that
 * browser the address; elsewhere it opens the favourite in the current tab.
 */
import { useEffect, useRef } from "react";
import type { BookmarkEntity } from "../../data/tables/coreTables";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { EmptyStateView } from "../../ui/controls/EmptyStateView";
import { KeyedList, type KeyedListHandle } from "../../ui/controls/lists/KeyedList";
import { SwipeAction } from "../../ui/controls/lists/SwipeAction";
import { SwipeRevealRow } from "../../ui/controls/lists/SwipeRevealRow";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { ParametersOf } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { showNotStored } from "../../ui/showNotStored";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import { pathBelow } from "../page/pathBelow";
import { askForFavorite } from "./askForFavorite";
import { FavoriteIcon } from "./FavoriteIcon";
import styles from "./FavoriteListPage.module.css";
import { openFavorite } from "./openFavorite";

/**
 * Looks the tracker up at each call, not once when the module loads.
 */
const report = (name: string) => services.eventTracker.reportEvent(name);

/** All favourite websites, in their order. */
export default function FavoriteListPage({ requestNewFavorite }: ParametersOf<"/home/favorite_list">) {
  const text = useTexts();
  const page = usePage();
  const { bookmarks } = services;
  // While this is undefined the list has no rows, but the empty state stays away too:
  // `favorites?.length === 0` holds only for a list that is there and empty.
  const favorites = useNotifier(bookmarks.list);
  // Null while no list is mounted, which can be so when an awaited write ends after the page has
  // gone. Hence the `?.` at its uses.
  const list = useRef<KeyedListHandle>(null);

  async function add() {
    const typed = await askForFavorite();
    // Giving up in the dialog is no failure, so it stores nothing and shows nothing.
    if (!typed) return;
    // The scroll waits for a frame so that the list can first draw the new row. Done at once, it
    // could stop at the end of the old rows.
    if (await bookmarks.add(typed)) afterFrame(() => list.current?.scrollToEnd());
    else showNotStored();
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, for people who came to add one
  useEffect(() => (requestNewFavorite ? afterFrame(add) : undefined), []);

  async function open({ url }: BookmarkEntity) {
    report("discover_browser_favorites_click");
    // Above the browser that one takes the answer, or two pages of one tab would lie above each other.
    if (pathBelow() !== "/browser") return openFavorite(url);
    // The browser below gets the tab's id with the address made from the favourite's text. Without
    // a current tab this page still closes, but with no address to open.
    const tab = await services.browserTabs.getCurrentTabModel();
    page.close(tab && { tab: tab.id, url: submitAddressInput(url) });
  }
  async function edit(favorite: BookmarkEntity) {
    report("discover_browser_favorites_edit_click");
    const typed = await askForFavorite(favorite);
    // The dialog starts with the favourite's present name and address. The change goes by `id`, so
    // the address itself can be edited.
    if (typed && !(await bookmarks.change(favorite.id, typed))) showNotStored();
  }
  async function pin({ id }: BookmarkEntity) {
    report("discover_browser_favorites_pin_click");
    // The pinned row moves away from under the finger to the top, so the list glides there to show
    // where it went.
    if (await bookmarks.pinToTop(id)) list.current?.glideToStart();
    else showNotStored();
  }
  return (
    <AppPageFrame
      top={
        <TopBar
          title={text("favorites")}
          actions={
            <SizedAssetIcon
              name="v3/line/add"
              ariaLabel={text("add")}
              boxSize={44}
              onTap={() => {
                report("discover_browser_favorites_add_click");
                // A tap asks at once, whereas a page opened with `requestNewFavorite` calls the
                // same `add` only after a frame.
                void add();
              }}
            />
          }
        />
      }
    >
      <KeyedList
        ref={list}
        items={favorites ?? []}
        keyOf={({ id }) => String(id)}
        className={styles.list}
        ariaLabel={text("favorites")}
        header={favorites?.length ? <p className={styles.hint}>{text("topFourOnHomepage")}</p> : undefined}
        footer={favorites?.length === 0 && <EmptyStateView text={text("noFavoritesYet")} />}
      >
        {(favorite) => (
          <div className={styles.item}>
            <SwipeRevealRow
              actions={
                <>
                  <SwipeAction icon="v3/line/pen" label={text("edit")} look="dark" onTap={() => edit(favorite)} />
                  <SwipeAction
                    icon="v3/line/upload"
                    label={text("pinToTop")}
                    look="brand"
                    onTap={() => pin(favorite)}
                  />
                  <SwipeAction
                    icon="v3/line/delete"
                    label={text("deleteButton")}
                    look="danger"
                    onTap={() => remove(favorite)}
                  />
                </>
              }
            >
              <TapOpacity className={styles.row} onTap={() => open(favorite)}>
                <FavoriteIcon favorite={favorite} size={20} />
                <span className={styles.texts}>
                  <span className={styles.title} dir="auto">
                    {favorite.title}
                  </span>
                  <bdi className={styles.address} dir="ltr">
                    {favorite.url}
                  </bdi>
                </span>
              </TapOpacity>
            </SwipeRevealRow>
          </div>
        )}
      </KeyedList>
    </AppPageFrame>
  );
}

/**
 * Needs nothing of the page's state, so it stands outside the component and takes its words from
 * `textOf` instead of the hook.
 */
async function remove({ id }: BookmarkEntity): Promise<void> {
  report("discover_browser_favorites_delete_click");
  const answer = showConfirmDialog({
    title: textOf("deleteConfirm"),
    content: textOf("deletionCannotBeUndone"),
    confirmText: textOf("commonDelete"),
  });
  // Nothing is removed before the user has agreed. A refusal ends here in silence, and so does a
  // success, since the row goes with the next value of `bookmarks.list`.
  if ((await answer) && !(await services.bookmarks.remove(id))) showNotStored();
}
