import { logWarning } from "../foundation/log/logger";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { services } from "../foundation/services";
import { networkErrorText, requestFailedText } from "../l10n/texts";

/** Tells whether a call failed. A failure is logged and, unless the caller tells the user by itself, shown. */
export function commonHandleRespError({ code, msg, data, error }: ApiResult<unknown>, showToast = true): boolean {
  if (code === 0 && data !== undefined) return false;
  logWarning("network", `commonHandleRespError ${code} ${msg}`, error);
  if (showToast) {
    const message = code === -1 ? requestFailedText() : `${networkErrorText()}\n(${code}:${msg})`;
    services.toasts.showTypedToast(message, "error");
  }
  return true;
}
