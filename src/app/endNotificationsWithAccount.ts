import { loadArea, services } from "../foundation/services";

/** Ends the account's notifications at a sign-out, also when no page has loaded the code for them yet. */
export function endNotificationsWithAccount(): void {
  services.accountManager.addAccountAwareListener({
    async onAccountSignOut() {
      await loadArea("launch");
      await services.pushNotificationService.signOut();
    },
  });
}
