/*
 * Declares the three workspace requests with their fields and replies. The first two read
 * workspaces and need no fields; the third takes a userId and gives the token from which
 * switchWorkspace makes a session. That token is optional, so callers must check for it.
 */
import { longId, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { WorkspaceInfo, workspaceList } from "./WorkspaceInfo";

export const getCurrentWorkspace = serviceCall("POST", "/team/get_current_workspace", {
  fields: {},
  reply: record("CurrentWorkspaceData", { workspace: WorkspaceInfo }),
  hasLongIds: true,
});

export const getWorkspaceList = serviceCall("POST", "/team/get_workspace_list", {
  fields: {},
  reply: record("WorkspaceListData", { workspaceList }),
  hasLongIds: true,
});

/** Opens a session for the user that the person has in the workspace. */
export const selectWorkspace = serviceCall("POST", "/team/select_workspace", {
  fields: { userId: longId },
  reply: record("SelectWorkspaceData", { token: optional(text) }),
});
