/*
 * Adds a star beside the address field and a menu entry that opens the list of favourites. The
 * toggling stands apart as a function that takes the page's view model, stores the change, reports
 * an addition and then tells the user.
 */
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import { showNotStored } from "../../ui/showNotStored";
import type { BrowserMenuItem, BrowserPageComponent } from "../page/BrowserPageComponent";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { FavoriteStar } from "./FavoriteStar";

/** The note waits so long, in ms: a further tap on the star would make it untrue. */
const settled = 500;
/**
 * Shared by all pages of the browser, so a newer note replaces one still waiting, whichever page
 * it came from.
 */
let note: ReturnType<typeof setTimeout> | undefined;

/** Keeps the page among the favourites, and leads to them. */
export class FavoriteComponent implements BrowserPageComponent {
  readonly views = { besideAddressField: FavoriteStar };
  readonly #browser: BrowserViewModel;

  constructor(browser: BrowserViewModel) {
    this.#browser = browser;
  }

  get menuItems(): readonly BrowserMenuItem[] {
    const open = () => this.#browser.openResult(pages.push("/home/favorite_list"));
    return [{ icon: "v3/line/favorite", label: text("favorites"), onTap: open }];
  }
}

export async function toggleFavorite({ address, title, icon, reporter }: BrowserViewModel): Promise<void> {
  const { bookmarks } = services;
  // Read before the toggle, as the list may follow the write at any moment. With three favourites,
  // an addition reports 4.
  const count = bookmarks.list.value?.length ?? 0;
  const done = await bookmarks.toggle({ url: address, title: title || undefined, iconUrl: icon });
  if (!done) return showNotStored();
  if (done === "added") {
    reporter.report("browser_action_menu_add_to_home_click", { shortcuts_count: String(count + 1) });
  }
  // Two taps within half a second show one note, for the last change.
  clearTimeout(note);
  const words = text(done === "added" ? "favoriteAddedNotice" : "favoriteRemovedNotice");
  note = setTimeout(() => showToast(words, { type: "success" }), settled);
}
