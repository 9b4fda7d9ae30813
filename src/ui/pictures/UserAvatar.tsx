import { Icon } from "../theme/Icon";
import { NetworkImageView } from "./NetworkImageView";
import styles from "./UserAvatar.module.css";

interface UserAvatarProps {
  url: string | undefined;
  size: number;
}

/** The user's round picture, and a drawn one until it is there. */
export function UserAvatar({ url, size }: UserAvatarProps) {
  const drawn = <Icon name="v3/fill/default_avatar" size={size} />;
  if (!url) return drawn;
  return (
    <NetworkImageView
      className={styles.picture}
      url={url}
      width={size}
      height={size}
      fit="cover"
      placeholder={drawn}
      errorView={drawn}
    />
  );
}
