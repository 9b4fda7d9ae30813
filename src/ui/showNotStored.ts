import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { showToast } from "./overlay/showToast";

/**
 * For what the device couldn't store or delete. Don't ask the service to delete it, then: what it had deleted would still
 * stand here.
 */
export function showNotStored(): void {
  showToast(text(services.databaseAccess.hasLackedRoom ? "deviceFull" : "unknownErrorTryAgain"), { type: "error" });
}
