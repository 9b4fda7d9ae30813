/*
 * Moves the app from one workspace to another by changing the signed-in account. A session for the
 * target user is requested, stored and tried with a user request before the account manager
 * changes over; then the workspace state is saved for the new account and the home page opens.
 * Failures that throw end in the toast of switchWorkspace, while an error reply that
 * commonHandleRespError has dealt with just gives false.
 */
import { currentAccount } from "../../foundation/account";
import { logError, logInfo } from "../../foundation/log/logger";
import type { LongId } from "../../foundation/record";
import { services } from "../../foundation/services";
import { requestFailedText, text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { hideLoading, showLoading } from "../../ui/overlay/showLoading";
import { showToast } from "../../ui/overlay/showToast";
import { showTopNotice } from "../../ui/overlay/showTopNotice";
import { forgetSession, keepSession, userOf } from "../hostSessions";
import { openHome } from "../openHome";
import { type WorkspaceInfo, WorkspaceTypeEnum } from "./WorkspaceInfo";
import { selectWorkspace } from "./workspaceRequests";

const tag = "TeamAccount";

/**
 * Goes to another workspace, which is another account. Its session is tried first: until that works, nothing changes.
 * Returns whether the app works there now.
 */
export async function switchWorkspace(workspace: WorkspaceInfo): Promise<boolean> {
  const { teamId, userId, workspaceName, workspaceType } = workspace;
  // Read before the change, since services.teamAccount belongs to another account afterwards. The
  // list in this state is carried over to the new account below, with only the current ids
  // replaced.
  const state = services.teamAccount.workspaceState.value;
  if (teamId === state.currentWorkspaceId) {
    logInfo(tag, `switchTo same workspace: ${teamId}`);
    return false;
  }
  showLoading();
  try {
    if (!(await changeAccount(userId))) return false;
    logInfo(tag, `onWorkspaceSwitched to: ${teamId}, user: ${userId}`);
    // Must be read after changeAccount; a reference taken earlier would save the state for the
    // account just left.
    const { teamAccount } = services; // the new account's
    await teamAccount.saveWorkspaceState({ ...state, currentWorkspaceId: teamId, currentWorkspaceUserId: userId });
    await openHome("switch-workspace");
  } catch (error) {
    logError(tag, "switchTo error", error);
    showToast(requestFailedText(), { type: "error" });
    return false;
  } finally {
    hideLoading();
  }
  const icon = workspaceType === WorkspaceTypeEnum.personal ? "v5/fill/personal" : "v5/fill/team";
  showTopNotice({ icon, message: text("switchedToTeam", { name: workspaceName }) });
  return true;
}

async function changeAccount(userId: LongId): Promise<boolean> {
  // Remembered before the first await, so that hasEnded below tells whether this very account was
  // left while the requests ran.
  const account = currentAccount.value;
  const reply = await selectWorkspace({ userId });
  if (commonHandleRespError(reply)) {
    logError(tag, "switchTo error", reply.error);
    return false;
  }
  // The reply may lack a token even without an error. Throwing here comes before keepSession, so
  // there is no session to forget.
  if (!reply.data.token) throw new Error("switchTo token is null");
  const mark = await keepSession(reply.data.token);
  try {
    const user = await userOf(mark);
    if (!user) throw new Error("refresh user me error");
    if (account.hasEnded) throw new Error("The account has been left meanwhile.");
    await services.accountManager.changeAccount(mark, user);
    return true;
  } catch (error) {
    // From keepSession on, a failure would leave behind a stored session that no account uses. It
    // is dropped without waiting, and the error goes on to switchWorkspace.
    void forgetSession(mark);
    throw error;
  }
}
