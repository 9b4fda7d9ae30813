import { createHash } from "node:crypto";
import type { State, User } from "../State";

/**
 * The person's user, made at the first sign-in. Its ids depend on the person alone, so a device finds its data again
 * after the service has lost its state.
 */
export function openUser(state: State, profile: Omit<User, "uid" | "id" | "created_at">): User {
  const workspace = profile.platform === "team_user" ? "team" : "personal";
  const digest = createHash("sha256").update(`${workspace} ${profile.person}`).digest("hex");
  const uid = digest.slice(0, 16);
  return (
    state.users.get(uid) ??
    state.users.set(uid, {
      ...profile,
      uid,
      id: Number.parseInt(digest.slice(0, 7), 16),
      created_at: new Date().toISOString(),
    })
  );
}

/** The same address is the same person, whichever way the sign-in took. */
export function openUserByEmail(state: State, email: string, name: string, platform: User["platform"]): User {
  const person = email.toLowerCase();
  return openUser(state, { person, email: person, name, platform });
}
