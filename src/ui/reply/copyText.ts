import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";

export async function copyText(copied: string): Promise<void> {
  await navigator.clipboard.writeText(copied);
  services.toasts.showTypedToast(text("copiedToast"));
}
