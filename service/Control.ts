import type { IncomingHttpHeaders, IncomingMessage } from "node:http";
import { type Answer, plainAnswer } from "./Answer";
import { addPastConversation, type PastConversation } from "./chat/pastConversations";
import type { Fields } from "./fields";
import { addPastRun, type PastRun } from "./images/pastRuns";
import type { State } from "./State";

/** What goes wrong with a call. The given status and body replace the reply; an object is sent as JSON. */
export interface Fault {
  readonly status?: number;
  readonly type?: string;
  readonly body?: unknown;
  /** The call waits this many milliseconds first. With nothing else given it is then answered as usual. */
  readonly latency?: number;
  /** The call is never answered. */
  readonly silence?: boolean;
  /** The connection closes without an answer, as when the service is down. */
  readonly closed?: boolean;
  /** The connection breaks after this many streamed lines, or within a reply that is no stream. */
  readonly cutAfter?: number;
}

export interface SeenRequest {
  readonly method: string;
  /** Without "/api". */
  readonly path: string;
  readonly query: string;
  readonly headers: IncomingHttpHeaders;
  body?: Fields;
  readonly at: number;
  /** Why the service refused it, or ended the websocket. */
  refusal?: string;
  /** When the client went away before the reply had ended. A websocket's own end is one, too. */
  clientLeftAt?: number;
}

/** Either a text or the raw parts of the reply. */
export interface NextAnswer extends Partial<Answer> {
  readonly text?: string;
}

/** How tests steer the service and see what reached it. */
export class Control {
  readonly #state: State;
  /** How many of the latest requests it remembers. */
  keptRequests = 1000;
  #answers: Partial<Answer>[] = [];
  #faults: { readonly path: string; readonly fault: Fault; left: number }[] = [];
  #requests: SeenRequest[] = [];
  readonly #scripts = new Map<new () => object, object>();

  constructor(state: State) {
    this.#state = state;
  }

  /**
   * What tests set and see of one topic, by the class that it has for that: `control.of(RunScript).seconds = 3`. It
   * lasts until `reset`.
   */
  of<Script extends object>(Script: new () => Script): Script {
    const script = this.#scripts.get(Script) ?? new Script();
    this.#scripts.set(Script, script);
    return script as Script;
  }

  /** The next chat question gets this answer. What is left out (say, all but the pace) is as the script has it. */
  answerNext({ text, ...answer }: NextAnswer): void {
    this.#answers.push(text === undefined ? answer : { ...plainAnswer(text), ...answer });
  }

  chooseAnswer(scripted: () => Answer): Answer {
    const next = this.#answers.shift();
    return next?.parts ? { ...next, parts: next.parts } : { ...scripted(), ...next };
  }

  /** The next calls whose path starts so have this fault. */
  failNext(path: string, fault: Fault, times = 1): void {
    this.#faults.push({ path, fault, left: times });
  }

  /** Remembers the request and tells what is to go wrong with it. */
  admit({ method = "GET", url = "/", headers }: IncomingMessage): { seen: SeenRequest; fault: Fault } {
    const [path = "/", query = ""] = url.replace(/^\/api(?=\/)/, "").split("?");
    const seen: SeenRequest = { method, path, query, headers, at: Date.now() };
    this.#requests.push(seen);
    if (this.#requests.length > this.keptRequests) this.#requests.shift();
    const found = this.#faults.find((each) => each.left > 0 && path.startsWith(each.path));
    if (!found) return { seen, fault: {} };
    found.left -= 1;
    return { seen, fault: found.fault };
  }

  /** Gives a person who has signed in before some earlier conversations. */
  addConversations(email: string, conversations: readonly PastConversation[]): void {
    const [, user] = this.#state.users.entries().find(([, user]) => user.email === email)!;
    for (const past of conversations) addPastConversation(this.#state, user, past);
  }

  /** Gives a person who has signed in before some pictures and videos that were made earlier. */
  addRuns(email: string, runs: readonly PastRun[]): void {
    const [, user] = this.#state.users.entries().find(([, user]) => user.email === email)!;
    for (const past of runs) addPastRun(this.#state, user, past);
  }

  /** Ends the sessions of one person, or everybody's: their next call is refused with code 403. */
  revokeSessions(email?: string): void {
    const { sessions, users } = this.#state;
    for (const [id, { userUid }] of sessions.entries()) {
      if (email === undefined || users.get(userUid)?.email === email) sessions.delete(id);
    }
  }

  /** The latest requests, oldest first. */
  get requests(): readonly SeenRequest[] {
    return this.#requests;
  }

  /** Forgets what tests have set, and the requests seen. */
  reset(): void {
    this.#answers = [];
    this.#faults = [];
    this.#requests = [];
    this.#scripts.clear();
  }
}
