import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { showToast } from "./overlay/showToast";

/** For chats that the device couldn't delete. Don't ask the service then: what it had deleted would still stand here. */
export function showNotDeleted(): void {
  showToast(text(services.databaseAccess.hasLackedRoom ? "deviceFull" : "unknownErrorTryAgain"), { type: "error" });
}
