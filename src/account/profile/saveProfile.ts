/*
 * Sends changes of the profile to the service and, once it has accepted them, applies them to the
 * account manager's user info. Callers pass just the fields that change and need no error toast of
 * their own for a refusal.
 */
import { optional, text } from "../../foundation/record";
import { ApiCodeException } from "../../foundation/requests/ApiClient";
import { isCancelled } from "../../foundation/requests/RequestError";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { services } from "../../foundation/services";
import { requestFailedText } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";

const updateUserInfo = serviceCall("POST", "/user/update_user_info_v2", {
  fields: { name: optional(text), avatar: optional(text) },
});

/** Changes the user's name or picture. Returns false when the service refuses, and shows the reason that it gives. */
export async function saveProfile(changes: { name?: string; avatar?: string }): Promise<boolean> {
  const { accountManager } = services;
  const reply = await updateUserInfo(changes);
  if (commonHandleRespError(reply, false)) {
    // The service's own message counts only for an error code that it sent. For other errors, or
    // an empty message, the general text is shown.
    const reason = reply.error instanceof ApiCodeException && reply.msg;
    if (!isCancelled(reply.error)) showToast(reason || requestFailedText(), { type: "error" });
    return false;
  }
  await accountManager.changeUserInfo(changes);
  // Not awaited, since the changes are already applied above.
  void accountManager.updateUserInfo();
  return true;
}
