import { currentUidKey } from "../account/AccountManager";

/**
 * Loads the app anew when another tab has signed in or out: what this one still shows and remembers belongs to the
 * former user.
 */
export function beginAnewWithOtherAccount(): void {
  addEventListener("storage", ({ key }) => {
    if (key === currentUidKey) location.replace("/");
  });
}
