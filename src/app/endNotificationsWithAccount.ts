import { loadArea, services } from "../foundation/services";

/** Whoever is signed out gets no more notifications here, whichever page was open. */
export function endNotificationsWithAccount(): void {
  services.accountManager.addAccountAwareListener({
    async onAccountSignOut() {
      await loadArea("launch");
      await services.pushNotificationService.signOut();
    },
  });
}
