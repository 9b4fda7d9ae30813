import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { Icon } from "../../ui/theme/Icon";

interface ModelIconProps {
  /** A web address, or one of the app's own pictures. */
  url: string;
  size: number;
}

export function GenerationModelIcon({ url, size }: ModelIconProps) {
  const standIn = <Icon name="v3/line/image" size={size} />;
  if (!url) return standIn;
  if (url.startsWith("data:")) return <img src={url} alt="" width={size} height={size} />;
  return <NetworkImageView url={url} width={size} height={size} placeholder={standIn} errorView={standIn} />;
}
