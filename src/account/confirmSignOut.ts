/*
 * Asks for confirmation in a dialog and runs `signOut` from its button.
 */
import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { showConfirmDialog } from "../ui/overlay/showConfirmDialog";
import { pages } from "../ui/pages/pages";

/** Asks, signs out and leads to the sign-in page. */
export function confirmSignOut(): void {
  void showConfirmDialog({
    title: text("logOutConfirm"),
    content: text("logOutExplanation"),
    confirmText: text("logOutConfirmButton"),
    confirmColor: "var(--colorBrandFill)",
    onConfirm: signOut,
  });
}

async function signOut(): Promise<void> {
  // When `logout` gives false, the user stays where they are and no success is reported. The
  // sign-in page therefore opens only after the account has been left.
  if (!(await services.accountManager.logout())) return;
  services.eventTracker.reportEvent("settings_profile_logout_success");
  await pages.go("/signin", { source: "normal" });
}
