import type { UploadLogScene } from "../foundation/log/uploadLog";
import { showToast } from "./overlay/showToast";

/** Hands the log to the service for somebody who holds a button, and says whether it arrived. */
export async function uploadLogWithWord(scene: UploadLogScene): Promise<void> {
  showToast("start upload log");
  const sending = import("../foundation/log/uploadLog").then(({ uploadLog }) => uploadLog(scene));
  if (await sending.catch(() => false)) showToast("log upload success");
  else showToast("log upload fail", { type: "error" });
}
