import { currentUidKey } from "../account/AccountManager";
import { services } from "../foundation/services";

/**
 * Loads the app anew when another tab has signed in or out: what this one still shows and remembers belongs to the
 * former user. Browsers may also tell it late of its own sign-in, when its next page is there already.
 */
export function beginAnewWithOtherAccount(): void {
  const { accountManager, keyValueStore } = services;
  addEventListener("storage", ({ key }) => {
    if (key !== currentUidKey) return;
    if ((keyValueStore.readString(currentUidKey, false) ?? "") !== accountManager.activeUserUid) location.replace("/");
  });
}
