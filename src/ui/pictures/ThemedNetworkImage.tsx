/*
 * Picks one of two addresses by the current theme and passes all other props on to
 * NetworkImageView. An empty darkUrl counts as none.
 */
import { useDarkTheme } from "../theme/LightThemeScope";
import { NetworkImageView, type NetworkImageViewProps } from "./NetworkImageView";

interface ThemedNetworkImageProps extends Omit<NetworkImageViewProps, "url"> {
  lightUrl: string;
  /** Without one the light picture serves both themes. */
  darkUrl?: string;
}

export function ThemedNetworkImage({ lightUrl, darkUrl, ...picture }: ThemedNetworkImageProps) {
  return <NetworkImageView {...picture} url={(useDarkTheme() && darkUrl) || lightUrl} />;
}
