/*
 * Draws the first favourites as tinted icon tiles, then a tile to add one while there are fewer
 * than `mostFirst`, and last a tile that leads to the whole list. The add tile opens that same
 * list page with `requestNewFavorite`, which makes it ask for a favourite by itself. Without
 * favourites there is no grid at all, so not even the add tile.
 */
import type { CSSProperties } from "react";
import type { BookmarkEntity } from "../../data/tables/coreTables";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { Icon } from "../../ui/theme/Icon";
import { mostFirst } from "./Bookmarks";
import { FavoriteIcon } from "./FavoriteIcon";
import styles from "./FavoritesGrid.module.css";
import { openFavorite } from "./openFavorite";

/** The first favourites as tiles, and the way to all of them. */
export function FavoritesGrid() {
  const text = useTexts();
  const favorites = useNotifier(services.bookmarks.first) ?? [];
  if (favorites.length === 0) return null;

  // In a temporary chat the left side is true, so nothing is reported.
  const report = (name: string, parameters?: Readonly<Record<string, string>>) =>
    services.temporaryChat.isOn || services.eventTracker.reportEvent(name, parameters);
  function open({ title = "", url }: BookmarkEntity, index: number) {
    // Counts all favourites, not just the tiles; the number of tiles stands in while the full list
    // has no value.
    const count = String(services.bookmarks.list.value?.length ?? favorites.length);
    report("discover_favorites_item_click", { index: String(index), name: title, url, shortcuts_count: count });
    void openFavorite(url);
  }
  function openAll() {
    report("discover_favorites_more_click");
    void pages.push("/home/favorite_list");
  }
  return (
    <div className={styles.grid}>
      {favorites.map((favorite, index) => (
        <TapOpacity
          key={favorite.id}
          className={styles.tile}
          style={{ "--tint": colourOf(favorite.paletteColor) } as CSSProperties}
          ariaLabel={favorite.title || favorite.url}
          onTap={() => open(favorite, index)}
        >
          <FavoriteIcon
            favorite={favorite}
            size={28}
            placeholder={favorite.title ? <Initial name={favorite.title} /> : undefined}
          />
        </TapOpacity>
      ))}
      {favorites.length < mostFirst && (
        <TapOpacity
          className={styles.tile}
          ariaLabel={text("add")}
          onTap={() => pages.push("/home/favorite_list", { requestNewFavorite: true })}
        >
          <Icon name="v3/line/add" size={28} className={styles.sign} />
        </TapOpacity>
      )}
      <TapOpacity className={styles.tile} ariaLabel={text("favorites")} onTap={openAll}>
        <Icon name="v3/line/action_more" size={28} className={styles.sign} />
      </TapOpacity>
    </div>
  );
}

function Initial({ name }: { name: string }) {
  // Spreading splits by code points, so a leading emoji isn't cut into half a surrogate pair. The
  // name must not be empty, which the grid ensures by passing a placeholder only for a favourite
  // with a title.
  return <span className={styles.letter}>{[...name][0]!.toUpperCase()}</span>;
}

/**
 * Drops the alpha byte and pads to six digits: 0xff00a0f5 leaves 0x00a0f5, which prints as `a0f5`
 * and becomes `#00a0f5`.
 */
const colourOf = (argb: number) => `#${(argb & 0xffffff).toString(16).padStart(6, "0")}`;
