/*
 * Draws the icon stored with a favourite, and turns to `SiteIcon` with the page's address when no
 * icon is stored or its image failed to load.
 */
import { type ReactNode, useState } from "react";
import type { BookmarkEntity } from "../../data/tables/coreTables";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { SiteIcon } from "../../ui/pictures/SiteIcon";
import styles from "./FavoriteIcon.module.css";

interface FavoriteIconProps {
  favorite: BookmarkEntity;
  size: number;
  /** As that of `SiteIcon`. */
  placeholder?: ReactNode;
}

/** The favourite's own icon, or else the one of its website. */
export function FavoriteIcon({ favorite: { iconUrl, url }, size, placeholder }: FavoriteIconProps) {
  // Holds the address that failed rather than a flag, so a favourite that gets another `iconUrl`
  // is tried again without a reset.
  const [broken, setBroken] = useState<string>();
  if (!iconUrl || iconUrl === broken) return <SiteIcon address={url} size={size} placeholder={placeholder} />;
  return (
    <img
      className={styles.icon}
      src={mediaAddress(iconUrl)}
      width={size}
      height={size}
      alt=""
      onError={() => setBroken(iconUrl)}
    />
  );
}
