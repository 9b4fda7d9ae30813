/*
 * Tells signed-in people which workspaces they have and lets them switch. No workspace is stored:
 * each is worked out from a user, so the list comes from the person's users, and a choice is
 * checked against those same users. Switching means opening a new session for the chosen user and
 * returning its token.
 */
import type { Call, Calls, LocalService } from "../Call";
import { pictureAddress } from "../drawings/pictures";
import { envelope, Refusal, refusalCode } from "../envelope";
import { integer } from "../fields";
import type { User } from "../State";
import { newSession, signedInUser } from "../sessions";
import { teamEmail } from "./localAccounts";
import { openUser } from "./users";

const teamName = "Lighthouse";

/** Nobody can enter it. */
function lockedWorkspace({ appOrigin }: LocalService) {
  const name = "Old Harbour";
  return {
    created_at: 1_700_000_000,
    is_locked: true,
    team_id: 2,
    team_role_type: "member",
    user_id: 2,
    workspace_avatar: pictureAddress(appOrigin, name),
    workspace_name: name,
    workspace_type: "team",
  };
}

/** The person's users: their own and perhaps one in a team. */
function usersOfPerson({ service }: Call, user: User): User[] {
  const { person, name, email } = user;
  // Only this address has two users. openUser hashes the kind of workspace together with the
  // person, so the two platforms lead to different ids, and later calls find the same two users
  // again.
  if (email !== teamEmail) return [user];
  return [
    openUser(service.state, { person, name, email, platform: "common_email" }),
    openUser(service.state, { person, name, email, platform: "team_user" }),
  ];
}

function workspaceOf({ appOrigin }: LocalService, user: User) {
  const isTeam = user.platform === "team_user";
  const name = isTeam ? teamName : (user.name ?? "Personal");
  // The user's ISO time becomes whole seconds: 90.5 seconds after the epoch gives 90.
  return {
    created_at: Math.floor(Date.parse(user.created_at) / 1000),
    is_locked: false,
    team_id: isTeam ? 1 : user.id,
    team_role_type: isTeam ? "member" : "owner",
    user_id: user.id,
    workspace_avatar: pictureAddress(appOrigin, name),
    workspace_name: name,
    workspace_type: isTeam ? "team" : "personal",
  };
}

export const workspaceCalls: Calls = {
  "POST /team/get_workspace_list": (call) => {
    const users = usersOfPerson(call, signedInUser(call));
    const own = users.map((user) => workspaceOf(call.service, user));
    // The locked workspace is shown only beside a team, so a person with one user gets a list of
    // one.
    return envelope({ workspace_list: own.length > 1 ? [...own, lockedWorkspace(call.service)] : own });
  },

  "POST /team/get_current_workspace": (call) => envelope({ workspace: workspaceOf(call.service, signedInUser(call)) }),

  "POST /team/select_workspace": (call) => {
    const userId = integer(call.body, "user_id");
    // lockedWorkspace has no user behind it, so choosing it ends in the refusal below.
    const user = usersOfPerson(call, signedInUser(call)).find(({ id }) => id === userId);
    if (!user) throw new Refusal(refusalCode.notFound, "This workspace isn't yours");
    return envelope({ token: newSession(call, user) });
  },
};
