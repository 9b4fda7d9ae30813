import { loadArea } from "../../foundation/services";
import { answerWithoutCode } from "../../ui/pages/openInNewVersion";

/** Returns false when the code for speech can't be had, and tells the user. */
export async function loadVoice(): Promise<boolean> {
  try {
    await loadArea("voice");
    return true;
  } catch {
    await answerWithoutCode();
    return false;
  }
}
