import { files } from "../../platform/files";
import { record, text } from "../record";
import { ServiceRequest } from "../requests/ServiceRequest";
import { services } from "../services";
import { appendToLogFile, logFilePath } from "./appendToLogFile";
import { logInfo, logWarning } from "./logger";

export type UploadLogScene = "feedback" | "manual" | "signIn";

const PreSignedUpload = record("PreSignedUpload", { data: record("PreSignInfo", { preSignUrl: text }) });

/** Hands the log file to the service. True only when it has arrived there. */
export async function uploadLog(scene: UploadLogScene): Promise<boolean> {
  logInfo("log", `upload log - ${scene}`);
  const { data: upload } = await services.apiClient.executeRequest("POST", "/file_object/pre_sign_by_module", {
    parameters: { filename: `${crypto.randomUUID()}.log`, module: "user_feedback" },
    convert: PreSignedUpload.read,
  });
  if (!upload) return false;
  try {
    await appendToLogFile("");
    // The text, since the file itself can't be sent while further lines go into it.
    const log = await (await files.read(logFilePath))?.text();
    await new ServiceRequest(120_000).send(`/upload?url=${encodeURIComponent(upload.data.preSignUrl)}`, {
      method: "PUT",
      headers: { "content-type": "text/plain" },
      body: log,
    });
    return true;
  } catch (error) {
    logWarning("log", "the log could not be uploaded", error);
    return false;
  }
}
