import { buildClientHeaders } from "../foundation/requests/clientHeaders";
import { type UserInfo, UserMeReply } from "./UserInfo";

/** Hands a session over to the host, which keeps it, and returns the mark that stands for it. */
export async function keepSession(id: string): Promise<string> {
  const response = await fetch("/session", {
    method: "POST",
    headers: { "content-type": "application/json" },
    body: JSON.stringify({ id }),
  });
  if (!response.ok) throw new Error(`The host did not take the session: ${response.status}`);
  const { mark } = (await response.json()) as { mark: string };
  return mark;
}

/** The user that a kept session belongs to. Undefined when the service refuses it. */
export async function userOf(mark: string): Promise<UserInfo | undefined> {
  const headers = { ...buildClientHeaders(), "x-session": mark };
  const signal = AbortSignal.timeout(20_000);
  const response = await fetch("/api/user/me", { headers, cache: "no-store", signal });
  const reply = await response.json();
  return reply.code === 0 ? UserMeReply.read(reply).user : undefined;
}

/** Deletes a session from this browser. */
export async function forgetSession(mark: string): Promise<void> {
  await fetch(`/session/${mark}`, { method: "DELETE", keepalive: true });
}

/**
 * Has the host forget what it keeps for web pages, such as logins at websites: what belongs to this session, or "all"
 * that belongs to the user, in every browser.
 */
export async function forgetWebPages(uid: string, mark: string | undefined, what: "session" | "all"): Promise<void> {
  const path = `/pages/owner?uid=${encodeURIComponent(uid)}${what === "all" ? "&all" : ""}`;
  await fetch(path, { method: "DELETE", keepalive: true, headers: { ...(mark && { "x-session": mark }) } });
}
