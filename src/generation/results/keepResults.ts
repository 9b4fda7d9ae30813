import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";

/** Saves what runs have made, and tells the user how that went. */
export async function saveResults(urls: readonly string[]): Promise<void> {
  const isSaved = await services.imageGenerationTaskManager.saveResults(urls);
  if (isSaved) showToast(text("fileSaved"));
  else showToast(text("fileSaveFailed"), { type: "error" });
}

/** Hands what runs have made to the phone's share sheet. Call it right in the tap. */
export async function shareResults(urls: readonly string[]): Promise<void> {
  const outcome = await services.imageGenerationTaskManager.shareResults(urls);
  if (outcome === "saved") showToast(text("savedToDevice"));
  if (outcome === "failed") showToast(text("shareFailed"), { type: "error" });
}
