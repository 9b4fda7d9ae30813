/*
 * Draws the star button for the browser's current address and hands a tap to `toggleFavorite`. It
 * redraws both when the address changes and when the bookmarks do.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { isAppSearchPage } from "../../ui/web/searchAddresses";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { toggleFavorite } from "./FavoriteComponent";
import styles from "./FavoriteStar.module.css";

/** Is lit while the page is a favourite. */
export function FavoriteStar({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  const address = useNotifier(browser, ({ address }) => address);
  const { bookmarks } = services;
  // The list serves only as the signal here; the answer comes from `isBookmarked`.
  const isFavorite = useNotifier(bookmarks.list, () => bookmarks.isBookmarked(address));
  // Must stay below the hooks, because React needs the same hooks in each draw.
  if (isAppSearchPage(address)) return null;
  return (
    <SizedAssetIcon
      name={isFavorite ? "v3/fill/added_favorite" : "v3/line/favorite"}
      ariaLabel={text(isFavorite ? "unfavorite" : "favorite")}
      iconSize={20}
      boxSize={40}
      className={isFavorite ? styles.lit! : ""}
      onTap={() => toggleFavorite(browser)}
    />
  );
}
