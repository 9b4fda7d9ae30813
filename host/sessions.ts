import { createHash } from "node:crypto";
import { cookiesIn } from "./headers";

/**
 * Each session lies in a cookie of its own, named by its mark. The app knows only marks: it names one with every
 * request, and gets a new one when a reply hands over a session.
 */
export function markOf(sessionId: string): string {
  return createHash("sha256").update(sessionId).digest("hex").slice(0, 16);
}

export const isMark = (mark: unknown): mark is string => /^[0-9a-f]{16}$/.test(String(mark));

/** The most that a browser's request carries for all sessions, so that its headers stay acceptable everywhere. */
const room = 4096;
const lifetime = 400 * 24 * 60 * 60;
const prefix = "s_";

const weight = (id: string) => `${prefix}${markOf("")}=; `.length + id.length;

/** Also what keeps a session from ending its header or its cookie early. */
export function isSessionId(id: unknown): id is string {
  return typeof id === "string" && /^[\x21-\x3a\x3c-\x7e]+$/.test(id) && id.length <= room - 100;
}

/** The browser's session cookies in the order in which they came, mark by mark. */
function sessionsIn(cookies: string | undefined): Map<string, string> {
  const sessions = new Map<string, string>();
  for (const cookie of cookiesIn(cookies)) {
    if (!cookie.startsWith(prefix)) continue;
    const end = cookie.indexOf("=");
    const [name, id] = [cookie.slice(0, end), cookie.slice(end + 1)];
    // A page under a neighbouring host name can plant a cookie, but none whose session fits another one's mark.
    if (isSessionId(id) && name === prefix + markOf(id)) sessions.set(name.slice(prefix.length), id);
  }
  return sessions;
}

export function sessionOf(cookies: string | undefined, mark: unknown): string | undefined {
  return sessionsIn(cookies).get(String(mark));
}

/** The sessions for which a request may speak, the newest first. */
export function sessionsOf(cookies: string | undefined, mark: unknown): string[] {
  const named = sessionOf(cookies, mark);
  return named ? [named] : [...sessionsIn(cookies).values()].reverse();
}

/** The `set-cookie` values that keep and forget sessions in a browser. */
export class SessionCookies {
  readonly #secure: string;

  constructor(appOrigin: string) {
    this.#secure = appOrigin.startsWith("https:") ? "; Secure" : "";
  }

  #cookie(mark: string, id: string, age: number): string {
    return `${prefix}${mark}=${id}; Path=/; Max-Age=${age}; HttpOnly; SameSite=Strict${this.#secure}`;
  }

  remove(mark: string): string {
    return this.#cookie(mark, "", 0);
  }

  /** Where room runs out, the oldest sessions give way, but never the one under which the request came. */
  add(id: string, cookies: string | undefined, current: unknown): string[] {
    const mark = markOf(id);
    const others = sessionsIn(cookies);
    others.delete(mark);
    let size = [id, ...others.values()].reduce((sum, each) => sum + weight(each), 0);
    const dropped: string[] = [];
    for (const [other, otherId] of others) {
      if (size <= room) break;
      if (other === current) continue;
      size -= weight(otherId);
      dropped.push(this.remove(other));
    }
    return [...dropped, this.#cookie(mark, id, lifetime)];
  }
}

/** The session that a reply of the service hands over. An empty or expired cookie is none. */
export function newSessionIn(setCookies: readonly string[] = []): string | undefined {
  for (const setCookie of setCookies) {
    const [pair = "", ...attributes] = setCookie.split(";").map((part) => part.trim());
    const id = pair.startsWith("session_id=") ? pair.slice("session_id=".length) : "";
    if (isSessionId(id) && !isExpired(attributes)) return id;
  }
  return undefined;
}

function isExpired(attributes: string[]): boolean {
  const valueAfter = (name: string) =>
    attributes.find((each) => each.toLowerCase().startsWith(`${name}=`))?.slice(name.length + 1);
  const age = valueAfter("max-age");
  return age ? Number(age) <= 0 : Date.parse(valueAfter("expires") ?? "") <= Date.now();
}
