/*
 * Shows a bot's picture in a given size. A bot listed in ownPictures gets its built-in icon, even
 * if it has a logoUrl; others get their logo, or the default avatar without one.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import styles from "./BotAvatar.module.css";

/** The app's own bots and that of a workspace. */
const ownPictures: Readonly<Record<string, IconName>> = {
  [AppBotUid.persona]: "v3/logo/tessor_new",
  tessor_team: "v3/logo/tessor_new",
  [AppBotUid.genius]: "v3/fill/genius",
  [AppBotUid.artist]: "v3/fill/artist",
};

interface BotAvatarProps {
  uid: string;
  logoUrl: string | undefined;
  size: number;
}

export function BotAvatar({ uid, logoUrl, size }: BotAvatarProps) {
  const own = ownPictures[uid];
  // Stands in for a missing logo, and also serves as placeholder and error view while a logo loads
  // or fails.
  const drawn = <Icon name={own ?? "v3/fill/default_avatar"} size={size} />;
  // The cache key is the address without its query, so "a.png?v=1" and "a.png?v=2" share one
  // entry.
  return (
    <span className={styles.avatar}>
      {own || !logoUrl ? (
        drawn
      ) : (
        <NetworkImageView
          url={logoUrl}
          cacheKey={logoUrl.split("?", 1)[0]}
          width={size}
          height={size}
          fit="cover"
          placeholder={drawn}
          errorView={drawn}
          fadeInDuration={0}
          fadeOutDuration={0}
        />
      )}
    </span>
  );
}
