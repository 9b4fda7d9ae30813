import { loadArea, services } from "../foundation/services";

/** After a sign-out no more notifications come here, whichever page was open. */
export function endNotificationsWithAccount(): void {
  services.accountManager.addAccountAwareListener({
    async onAccountSignOut() {
      await loadArea("launch");
      await services.pushNotificationService.signOut();
    },
  });
}
