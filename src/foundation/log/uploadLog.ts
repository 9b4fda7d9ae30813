import { files } from "../../platform/files";
import { UploadModule, uploadFile } from "../requests/uploadFile";
import { appendToLogFile, logFilePath } from "./appendToLogFile";
import { logInfo, logWarning } from "./logger";

export type UploadLogScene = "feedback" | "manual" | "signIn";

/** Hands the log file to the service. True only when it has arrived there. */
export async function uploadLog(scene: UploadLogScene): Promise<boolean> {
  logInfo("log", `upload log - ${scene}`);
  try {
    await appendToLogFile("");
    // The text, since the file itself can't be sent while further lines go into it.
    const log = (await (await files.read(logFilePath))?.text()) ?? "";
    const filename = `${crypto.randomUUID()}.log`;
    await uploadFile(new Blob([log], { type: "text/plain" }), { filename, module: UploadModule.userFeedback });
    return true;
  } catch (error) {
    logWarning("log", "the log could not be uploaded", error);
    return false;
  }
}
