import { flag, integer, list, longId, openEnum, type RecordOf, record, text } from "../../foundation/record";

export const WorkspaceTypeEnum = { personal: "personal", team: "team" } as const;

const TeamRoleTypeEnum = { admin: "admin", member: "member", owner: "owner", unknown: "unknown" } as const;

/** A workspace of the person who is signed in. Each has a user of its own on the service. */
export const WorkspaceInfo = record("WorkspaceInfo", {
  createdAt: integer,
  isLocked: flag,
  /** Identifies the workspace. */
  teamId: longId,
  teamRoleType: openEnum(TeamRoleTypeEnum),
  userId: longId,
  workspaceAvatar: text,
  workspaceName: text,
  workspaceType: openEnum(WorkspaceTypeEnum),
});
export type WorkspaceInfo = RecordOf<typeof WorkspaceInfo>;

export const workspaceList = list(WorkspaceInfo);
