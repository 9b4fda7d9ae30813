/*
 * Keeps people signed in through a random id, which stands in the session_id cookie and is the key
 * to an entry in the service's sessions. signIn makes both, signedInUser follows the cookie to the
 * entry and on to the user, and signOut takes both away. Use doesn't prolong a session: its end is
 * set when it opens.
 */
import { randomBytes } from "node:crypto";
import type { Call } from "./Call";
import { Refusal, refusalCode } from "./envelope";
import type { User } from "./State";

const lifetimeSeconds = 30 * 24 * 60 * 60;

/** Calls and websockets alike. */
type SignedCall = Pick<Call, "service" | "request">;

function sessionIdOf(call: SignedCall): string {
  const cookies = (call.request.headers.cookie ?? "").split(/;\s*/);
  return cookies.find((cookie) => cookie.startsWith("session_id="))?.slice("session_id=".length) ?? "";
}

/** The user whose session the request carries. Without a valid session the call is refused. */
export function signedInUser(call: SignedCall): User {
  const { sessions, users } = call.service.state;
  const session = sessions.get(sessionIdOf(call));
  const user = session && session.expiresAt > Date.now() ? users.get(session.userUid) : undefined;
  // One refusal for a missing cookie, an unknown id, an expired session and a user who is gone.
  if (!user) throw new Refusal(refusalCode.sessionRefused, "Please sign in again");
  return user;
}

export function newSession(call: Call, user: User): string {
  const id = randomBytes(24).toString("base64url");
  // In milliseconds, as Date.now() counts, while the cookie's Max-Age takes the same lifetime in
  // seconds.
  call.service.state.sessions.set(id, { userUid: user.uid, expiresAt: Date.now() + lifetimeSeconds * 1000 });
  return id;
}

/** Opens a session and hands it over as the reply's cookie. */
export function signIn(call: Call, user: User): string {
  const id = newSession(call, user);
  const attributes = `Path=/; Max-Age=${lifetimeSeconds}; HttpOnly; SameSite=Lax`;
  call.response.setHeader("set-cookie", `session_id=${id}; ${attributes}`);
  return id;
}

export function signOut(call: Call): void {
  call.service.state.sessions.delete(sessionIdOf(call));
  call.response.setHeader("set-cookie", "session_id=; Path=/; Max-Age=0; HttpOnly; SameSite=Lax");
}
