import type { IconName } from "./icons";

/** The icons of the sign-in page. Their file has no others, since the first screen waits for it. */
export const signInIcons: readonly IconName[] = [
  "v3/fill/android_logo",
  "v3/fill/apple_logo",
  "v3/fill/chrome_logo",
  "v3/fill/edge_logo",
  "v3/fill/email",
  "v3/fill/google_logo",
  "v3/fill/mac_logo",
  "v3/fill/win_logo",
];
