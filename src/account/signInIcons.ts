/*
 * Keeps the icon names as a constant tuple from which `SignInIconName` is derived, so one new
 * entry extends both.
 */
import type { IconName } from "../ui/theme/icons";

export type SignInIconName = (typeof signInIcons)[number];

/** The icons of the sign-in page. */
export const signInIcons = [
  "v3/fill/android_logo",
  "v3/fill/apple_logo",
  "v3/fill/chrome_logo",
  "v3/fill/edge_logo",
  "v3/fill/email",
  "v3/fill/google_logo",
  "v3/fill/mac_logo",
  "v3/fill/win_logo",
] as const satisfies readonly IconName[];
