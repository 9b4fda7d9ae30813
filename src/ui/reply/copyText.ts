import { text } from "../../l10n/texts";
import { showToast } from "../overlay/showToast";

export async function copyText(copied: string): Promise<void> {
  await navigator.clipboard.writeText(copied);
  showToast(text("copiedToast"));
}
