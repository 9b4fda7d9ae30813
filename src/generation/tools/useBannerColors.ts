/*
 * Picks a banner's text, button and label colours for the theme in force and hands them on as CSS
 * custom properties. A dark colour gives way to the light one and that to a fixed default, so each
 * of the three properties is set.
 */
import type { CSSProperties } from "react";
import type { VideoPageBanner } from "../../data/records/config/VideoPageConfig";
import { parseHexColor } from "../../foundation/values/parseHexColor";
import { useDarkTheme } from "../../ui/theme/LightThemeScope";

/** What all kinds of banners have in common. */
export type BannerColors = Pick<
  VideoPageBanner,
  "buttonBgColor" | "buttonBgColorDark" | "buttonTextColor" | "buttonTextColorDark" | "textColor" | "textColorDark"
>;

interface Fallbacks {
  readonly button: string;
  readonly label: string;
}

/** The theme's colours of a banner, as `--text`, `--button` and `--label`. */
export function useBannerColors(
  banner: BannerColors,
  { button, label }: Fallbacks = { button: "#fff", label: "#20262e" },
): CSSProperties {
  const dark = useDarkTheme();
  const colorOf = (light: string | undefined, other: string | undefined, fallback: string) => {
    // An empty string counts as not given: in the dark theme a banner with only a light colour
    // keeps that one.
    const chosen = (dark && other) || light;
    return chosen ? parseHexColor(chosen, fallback) : fallback;
  };
  return {
    "--text": colorOf(banner.textColor, banner.textColorDark, "#fff"),
    "--button": colorOf(banner.buttonBgColor, banner.buttonBgColorDark, button),
    "--label": colorOf(banner.buttonTextColor, banner.buttonTextColorDark, label),
  } as CSSProperties;
}
