import { loadArea } from "../../foundation/services";
import { networkErrorText } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";

/** Returns false when the code for speech can't be had, and tells the user. */
export async function loadVoice(): Promise<boolean> {
  try {
    await loadArea("voice");
    return true;
  } catch {
    showToast(networkErrorText(), { type: "error" });
    return false;
  }
}
