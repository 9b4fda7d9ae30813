/*
 * Checks that long workspace ids survive the whole way from the service's reply through the
 * settings to the next request. A fake API client answers with exact or rounded ids, depending on
 * what the call asks for, and a second `TeamAccount` then has to restore the exact ones.
 */
import { expect, test, vi } from "vitest";
import { currentAccount } from "../../foundation/account";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { TeamAccount } from "./TeamAccount";
import { selectWorkspace } from "./workspaceRequests";

/**
 * Both ids lie above 2^53, where a number can't hold every integer: as numbers they become
 * 9007199254740992 and 9007199254740996.
 */
const workspace = {
  ...{ created_at: 1, is_locked: false, team_role_type: "owner", workspace_avatar: "", workspace_name: "Team" },
  ...{ workspace_type: "team", team_id: "9007199254740993", user_id: "9007199254740995" },
};

test("the chosen workspace is the right one, also where the service's ids are longer than a number holds", async () => {
  // The stub inherits from the real `JSON`, so `parse` and `stringify` keep working.
  vi.stubGlobal("JSON", Object.assign(Object.create(JSON), { rawJSON: (digits: string) => digits })); // Node lacks it
  registerFakeServices();
  const executeRequest = vi.fn(async (_method: string, _path: string, { convert, hasLongIds }) => {
    // Stands for a reply whose ids were parsed as numbers. A call that doesn't set `hasLongIds`
    // gets this one.
    const rounded = { ...workspace, team_id: Number(workspace.team_id), user_id: Number(workspace.user_id) };
    const listed = hasLongIds ? workspace : rounded;
    return { code: 0, msg: "", data: convert({ data: { workspace: listed, workspace_list: [listed] } }) };
  });
  replaceService("apiClient", () => ({ executeRequest }) as never);
  await new TeamAccount(currentAccount.value).refreshWorkspaces();

  const { currentWorkspace } = new TeamAccount(currentAccount.value); // the app has started anew
  await selectWorkspace({ userId: currentWorkspace!.userId });
  expect(executeRequest.mock.lastCall?.[2].parameters).toEqual({ user_id: workspace.user_id });
});
