/*
 * Keeps the workspace list and the current workspace in one stream, backed by the account's
 * configuration. `restoreWorkspace` first publishes the stored state and then starts
 * `refreshWorkspaces`, which merges two replies of the service into it and saves the result.
 * `clear` resets only the stream, so the stored values can be loaded again later.
 */
import { logError } from "../foundation/log/logger";
import { list, record } from "../foundation/record";
import { services } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";
import { WorkspaceInfo } from "./WorkspaceInfo";

export interface WorkspaceState {
  /** 0 when none is known. */
  readonly currentWorkspaceId: number;
  readonly currentWorkspaceUserId: number;
  readonly workspaces: readonly WorkspaceInfo[];
}

const unknownState: WorkspaceState = { currentWorkspaceId: 0, currentWorkspaceUserId: 0, workspaces: [] };

/**
 * Used in both directions: `read` for the service's list and the stored one, `write` for storing.
 */
const workspaceList = list(WorkspaceInfo);
const CurrentWorkspaceReply = record("CurrentWorkspaceReply", {
  data: record("CurrentWorkspaceData", { workspace: WorkspaceInfo }),
});
const WorkspaceListReply = record("WorkspaceListReply", {
  data: record("WorkspaceListData", { workspaceList }),
});

/** The workspaces of the signed-in person and the one in which the app works. */
export class TeamAccount {
  readonly workspaceState = new ValueStream(unknownState);

  /**
   * Undefined while no listed workspace has the current id, as after `clear`.
   */
  get currentWorkspace(): WorkspaceInfo | undefined {
    const { currentWorkspaceId, workspaces } = this.workspaceState.value;
    return workspaces.find(({ teamId }) => teamId === currentWorkspaceId);
  }

  /** Shows what the device knows and asks the service for what is new. */
  restoreWorkspace(): void {
    // Sets the stream directly instead of calling `#save`, as these values have just come from the
    // device.
    this.workspaceState.set(loadWorkspaceInfo());
    void this.refreshWorkspaces();
  }

  /** What the service doesn't answer stays as it was. */
  async refreshWorkspaces(): Promise<void> {
    const { accountManager, apiClient } = services;
    // Remembered because the account may change while the requests run. The replies are then
    // dropped, or they would be saved under the wrong account.
    const uid = accountManager.activeUserUid;
    const [{ data: current }, { data: all }] = await Promise.all([
      apiClient.executeRequest("POST", "/team/get_current_workspace", {
        parameters: {},
        convert: CurrentWorkspaceReply.read,
      }),
      apiClient.executeRequest("POST", "/team/get_workspace_list", {
        parameters: {},
        convert: WorkspaceListReply.read,
      }),
    ]);
    if (accountManager.activeUserUid !== uid) return;
    // Read after the await, so that the fallbacks use the latest state. Suppose the list request
    // fails and the current workspace comes back with `teamId` 7: the id becomes 7, a known entry
    // 7 is replaced and the others stay, but a 7 that isn't in the list is not added. If both
    // fail, the old values are saved again.
    const state = this.workspaceState.value;
    const workspace = current?.data.workspace;
    await this.#save({
      currentWorkspaceId: workspace?.teamId ?? state.currentWorkspaceId,
      currentWorkspaceUserId: workspace?.userId ?? state.currentWorkspaceUserId,
      workspaces:
        all?.data.workspaceList ??
        state.workspaces.map((known) => (known.teamId === workspace?.teamId ? workspace : known)),
    });
  }

  /** Forgets the workspaces in memory. The device keeps them for the account's return. */
  clear(): void {
    this.workspaceState.set(unknownState);
  }

  /**
   * The stream changes before the writes, so readers needn't wait for the storage.
   */
  async #save(state: WorkspaceState): Promise<void> {
    const { configManager } = services;
    this.workspaceState.set(state);
    await Promise.all([
      configManager.writeConfigValue("currentWorkspaceId", state.currentWorkspaceId),
      configManager.writeConfigValue("currentWorkspaceUserId", state.currentWorkspaceUserId),
      configManager.writeConfigValue("workspaceInfoList", JSON.stringify(workspaceList.write(state.workspaces))),
    ]);
  }
}

/**
 * An unreadable list is logged and becomes empty, while the two ids are still read. Values that
 * were never stored give 0, 0 and an empty list, the same as `unknownState`.
 */
function loadWorkspaceInfo(): WorkspaceState {
  const { configManager } = services;
  let workspaces: readonly WorkspaceInfo[] = [];
  try {
    workspaces = workspaceList.read(JSON.parse(configManager.readConfigValue("workspaceInfoList", "[]")));
  } catch (error) {
    logError("TeamAccount", "loadWorkspaceInfo", error);
  }
  return {
    currentWorkspaceId: configManager.readConfigValue("currentWorkspaceId", 0),
    currentWorkspaceUserId: configManager.readConfigValue("currentWorkspaceUserId", 0),
    workspaces,
  };
}
