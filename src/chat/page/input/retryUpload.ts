import type { FileUpLoadTask } from "../../../data/uploads/FileUpLoadTask";
import { text } from "../../../l10n/texts";
import { showToast } from "../../../ui/overlay/showToast";

/** Sends a file again. From the second time on the user is told that it failed, since little changes on the screen. */
export async function retryUpload(task: FileUpLoadTask): Promise<void> {
  await task.start();
  const { status, error } = task.state.value;
  if (status === "failed" && task.retries > 1) showToast(`${text("uploadFailedTitle")}: ${error}`, { type: "error" });
}
