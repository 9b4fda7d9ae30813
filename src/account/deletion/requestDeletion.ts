import { text } from "../../foundation/record";
import { refusesSession } from "../../foundation/requests/refusesSession";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { getMe } from "../signInRequests";

const logoffWithReason = serviceCall("POST", "/user/logoff_with_reason_v2", {
  fields: { reason: text, verificationCode: text },
});
/** The service's code when the account was deleted before. */
const alreadyDeleted = 1001;

/**
 * Has the service delete the account. Returns whether it is gone, and tells the user why if it isn't. When the answer
 * gets lost, `getMe` shows it: a deleted account's session is refused. `deletionUnanswered` is set until then.
 */
export async function requestDeletion(reason: string, verificationCode: string): Promise<boolean> {
  const wasAsked = readSetting("deletionUnanswered");
  void writeSetting("deletionUnanswered", true);
  const reply = await logoffWithReason({ reason, verificationCode });
  if (reply.error === undefined || reply.code === alreadyDeleted) return true;
  const isRefused = refusesSession(reply.code); // the session has ended, or an earlier request has deleted the account
  const { code } = isRefused ? reply : await getMe();
  if (refusesSession(code) && (wasAsked || !isRefused)) return true;
  if (code !== -1) void writeSetting("deletionUnanswered", undefined);
  return !commonHandleRespError(reply);
}
