import { currentUidKey } from "../account/AccountManager";

/**
 * A sign-out or sign-in counts for all tabs. What the others still show and remember belongs to the former user, so
 * they begin anew.
 */
export function beginAnewWithOtherAccount(): void {
  addEventListener("storage", ({ key }) => {
    if (key === currentUidKey) location.replace("/");
  });
}
