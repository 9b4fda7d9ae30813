import { createHash } from "node:crypto";
import type { IncomingMessage } from "node:http";
import { json } from "node:stream/consumers";
import { refusesSession } from "../src/foundation/requests/refusesSession";
import { answerOf, ask } from "./ask";
import { callerAddress, requestHeaders } from "./headers";
import { networkOf } from "./networkOf";
import { FairMemory } from "./pages/FairMemory";
import { isMark, markOf, sessionsOf } from "./sessions";
import type { Settings } from "./settings";

const memory = 5 * 60_000;
const mostKnown = 10_000;
/** A browser has one for each account and workspace in use. */
const mostSessions = 8;
const askTime = 15_000;

/**
 * Tells whose browser sent a request. Anybody can invent a cookie, so the service is asked whose session it is: once in
 * some minutes, and about one session for each request. Whatever the host does for a user begins here.
 */
export class Visitors {
  readonly #settings: Settings;
  /** By digests: a session is a piece of its request's headers, and would keep all of them in memory. */
  readonly #known = new FairMemory<{ readonly uid: Promise<string | undefined>; readonly until: number }>(
    mostKnown,
    mostKnown,
  );
  /** When the app has named sessions, by their marks. */
  readonly #named = new FairMemory<number>(mostKnown, mostKnown);

  constructor(settings: Settings) {
    this.#settings = settings;
  }

  /**
   * A request for a picture can't name its session. It counts for the one that the app's other requests have named
   * last.
   */
  hear(request: IncomingMessage): void {
    const { "x-session": mark } = request.headers;
    if (isMark(mark)) this.#named.set(this.#networkOf(request), mark, performance.now());
  }

  /** The user's uid, or undefined when nobody is signed in. Fails when the service can't be asked. */
  async userOf(request: IncomingMessage): Promise<string | undefined> {
    const { cookie, "x-session": mark } = request.headers;
    const whenNamed = (session: string) => this.#named.get(markOf(session)) ?? 0;
    const sessions = sessionsOf(cookie, mark).slice(0, mostSessions);
    const [session] = sessions.sort((a, b) => whenNamed(b) - whenNamed(a));
    return session && this.#ownerOf(session, request);
  }

  #networkOf(request: IncomingMessage): string {
    return networkOf(callerAddress(request, this.#settings));
  }

  #ownerOf(session: string, request: IncomingMessage): Promise<string | undefined> {
    const key = createHash("sha256").update(session).digest("base64");
    const known = this.#known.get(key);
    if (known && known.until > performance.now()) return known.uid;
    const uid = this.#ask(session, request);
    uid.catch(() => this.#known.delete(key));
    this.#known.set(this.#networkOf(request), key, { uid, until: performance.now() + memory });
    return uid;
  }

  async #ask(session: string, request: IncomingMessage): Promise<string | undefined> {
    const { "user-agent": agent, "x-forwarded-for": address } = requestHeaders(request, this.#settings);
    const headers = { cookie: `session_id=${session}`, "user-agent": agent ?? "", "x-forwarded-for": address };
    const asked = ask(this.#settings.services.api, { path: "/api/user/me", headers, wholeTime: askTime });
    asked.end();
    const answer = await answerOf(asked);
    const reply = (await json(answer)) as { code?: number; user?: { uid?: unknown } } | null;
    if (refusesSession(reply?.code)) return undefined;
    // The service's own fault says nothing of the session.
    if (reply?.code !== 0) throw new Error(`The service answers with ${answer.statusCode} and ${reply?.code}.`);
    return typeof reply.user?.uid === "string" ? reply.user.uid : undefined;
  }
}
