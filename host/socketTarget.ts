import type { ServiceTarget } from "./serviceTarget";
import { sessionOf } from "./sessions";

/**
 * Where a websocket of the app leads. A page can set no header on one, so the session's mark stands in the query's
 * `token`. The search agent wants the session in that same place, the API in the cookie.
 */
export function socketTarget({ role, to, path }: ServiceTarget, cookies: string | undefined) {
  const session = sessionOf(cookies, /[?&]token=([^&]*)/.exec(path)?.[1]);
  const cookie = session && `session_id=${session}`;
  if (role !== "agent") return { to, cookie, path: path.replace(/([?&])token=[^&]*&?/, "$1").replace(/[?&]$/, "") };
  const token = (_: string, name: string) => name + encodeURIComponent(session ?? "");
  return { to, cookie, path: path.replace(/([?&]token=)[^&]*/, token) };
}
