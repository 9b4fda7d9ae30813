import { logInfo } from "../../foundation/log/logger";
import { uploadLog } from "../../foundation/log/uploadLog";
import { text } from "../../l10n/texts";
import { pages } from "../pages/pages";

/** Hands the log to the service and shows its feedback page, or returns to the one that is open. */
export async function openFeedback(): Promise<void> {
  void uploadLog("feedback").then(() => logInfo("share", "upload log done"));
  logInfo("share", "feedback");
  await pages.pushOrPopTo("/feedback", { path: "/feedback", title: text("contactUsTitle") });
}
