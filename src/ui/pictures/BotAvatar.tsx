/*
 * Draws a bot's round sign from one of two sources: a packaged icon for the uids in ownPictures,
 * or the logo at logoUrl for others. A packaged icon wins even when a logo is given. Without
 * either, the default avatar is drawn, which also stands in while a logo loads or after it fails.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { isInactiveMode } from "../../foundation/remoteConfig/isInactiveMode";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { Icon } from "../theme/Icon";
import type { IconName } from "../theme/icons";
import styles from "./BotAvatar.module.css";
import { NetworkImageView } from "./NetworkImageView";

/** The app's own bots and that of a workspace. */
const ownPictures = new Map<string, IconName>([
  [AppBotUid.persona, "v3/logo/tessor_new"],
  ["tessor_team", "v3/logo/tessor_new"],
  [AppBotUid.genius, "v3/fill/genius"],
  [AppBotUid.artist, "v3/fill/artist"],
]);

interface BotAvatarProps {
  uid: string;
  logoUrl: string | undefined;
  size: number;
}

export function BotAvatar({ uid, logoUrl, size }: BotAvatarProps) {
  // isInactiveMode() below is a plain call during render, so this subscription is what ties the
  // choice of icon to changes of the remote config.
  useNotifier(services.remoteConfigManager.updatedKeys);
  // In inactive mode the genius bot borrows the persona's icon; other uids are looked up as they
  // are.
  const own = ownPictures.get(uid === AppBotUid.genius && isInactiveMode() ? AppBotUid.persona : uid);
  const drawn = <Icon name={own ?? "v3/fill/default_avatar"} size={size} />;
  return (
    <span className={styles.avatar}>
      {own || !logoUrl ? (
        drawn
      ) : (
        <NetworkImageView
          url={logoUrl}
          cacheKey={withoutQuery(logoUrl)}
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
