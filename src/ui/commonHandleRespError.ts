import { logWarning } from "../foundation/log/logger";
import type { ApiFailure, ApiResult } from "../foundation/requests/ApiResult";
import { isCancelled } from "../foundation/requests/RequestError";
import { networkErrorText, requestFailedText } from "../l10n/texts";
import { showToast } from "./overlay/showToast";

/** Tells whether a call failed. A failure is logged and, unless the caller tells the user by itself, shown. */
export function commonHandleRespError(result: ApiResult<unknown>, showsToast = true): result is ApiFailure {
  const { code, msg, error } = result;
  if (error === undefined) return false;
  if (isCancelled(error)) return true;
  logWarning("network", `commonHandleRespError ${code} ${msg}`, error);
  if (showsToast) {
    const isAnswered = code > 0; // with 0 the answer came, but made no sense
    const message = isAnswered ? `${networkErrorText()}\n(${code}:${msg})` : requestFailedText();
    showToast(message, { type: "error" });
  }
  return true;
}
