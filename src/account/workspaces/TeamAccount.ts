import type { Account } from "../../foundation/account";
import { logError } from "../../foundation/log/logger";
import { keepDigits, type LongId } from "../../foundation/record";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { ValueStream } from "../../platform/ValueStream";
import { type WorkspaceInfo, workspaceList } from "./WorkspaceInfo";
import { getCurrentWorkspace, getWorkspaceList } from "./workspaceRequests";

export interface WorkspaceState {
  /** 0 when none is known. */
  readonly currentWorkspaceId: LongId;
  readonly currentWorkspaceUserId: LongId;
  readonly workspaces: readonly WorkspaceInfo[];
}

/** The workspaces of the signed-in person and the one in which the app works. Each is an account of its own. */
export class TeamAccount {
  readonly #account: Account;
  readonly workspaceState = new ValueStream(loadWorkspaceInfo());

  constructor(account: Account) {
    this.#account = account;
  }

  get currentWorkspace(): WorkspaceInfo | undefined {
    const { currentWorkspaceId, workspaces } = this.workspaceState.value;
    return workspaces.find(({ teamId }) => teamId === currentWorkspaceId);
  }

  /** What the service doesn't tell stays as it was. */
  async refreshWorkspaces(): Promise<void> {
    const [{ data: current }, { data: all }] = await Promise.all([getCurrentWorkspace(), getWorkspaceList()]);
    if (this.#account.hasEnded) return;
    const state = this.workspaceState.value;
    const workspace = current?.workspace;
    await this.saveWorkspaceState({
      currentWorkspaceId: workspace?.teamId ?? state.currentWorkspaceId,
      currentWorkspaceUserId: workspace?.userId ?? state.currentWorkspaceUserId,
      workspaces:
        all?.workspaceList ?? state.workspaces.map((known) => (known.teamId === workspace?.teamId ? workspace : known)),
    });
  }

  async saveWorkspaceState(state: WorkspaceState): Promise<void> {
    this.workspaceState.set(state);
    await Promise.all([
      writeSetting("currentWorkspaceId", Number(state.currentWorkspaceId)),
      writeSetting("currentWorkspaceUserId", Number(state.currentWorkspaceUserId)),
      writeSetting("workspaceInfoList", JSON.stringify(workspaceList.write(state.workspaces))),
    ]);
  }

  /** Lets the user go to another workspace. Returns whether the app works there now. */
  async chooseWorkspace(): Promise<boolean> {
    const { showWorkspaceSheet } = await import("./showWorkspaceSheet");
    return showWorkspaceSheet();
  }
}

function loadWorkspaceInfo(): WorkspaceState {
  let workspaces: readonly WorkspaceInfo[] = [];
  try {
    workspaces = workspaceList.read(JSON.parse(readSetting("workspaceInfoList"), keepDigits));
  } catch (error) {
    logError("TeamAccount", "loadWorkspaceInfo", error);
  }
  const [teamId, userId] = [readSetting("currentWorkspaceId"), readSetting("currentWorkspaceUserId")];
  // The settings hold numbers, and the list has the whole ids.
  const current = workspaces.find((workspace) => Number(workspace.teamId) === teamId);
  return {
    currentWorkspaceId: current?.teamId ?? teamId,
    currentWorkspaceUserId: current?.userId ?? userId,
    workspaces,
  };
}
