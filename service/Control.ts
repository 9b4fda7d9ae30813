import type { IncomingHttpHeaders } from "node:http";
import { type Answer, plainAnswer } from "./Answer";
import type { Fields } from "./fields";
import type { FileReading } from "./fileReading";
import { addPastConversation, type PastConversation } from "./pastConversations";
import type { State } from "./State";

/** What goes wrong with a call. The given status and body replace the reply; an object is sent as JSON. */
export interface Fault {
  readonly status?: number;
  readonly type?: string;
  readonly body?: unknown;
  /** The call waits so many milliseconds first. With nothing else given it is then answered as usual. */
  readonly latency?: number;
  /** The call is never answered. */
  readonly silence?: boolean;
  /** The connection closes without an answer, as when the service is down. */
  readonly closed?: boolean;
  /** The connection breaks after so many streamed lines, or within a reply that is no stream. */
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
  /** When the client went away before the reply had ended. */
  clientLeftAt?: number;
}

/** Either a text or the raw parts of the reply. */
export interface NextAnswer extends Partial<Answer> {
  readonly text?: string;
}

const keptRequests = 1000;

/** How tests steer the service and see what reached it. */
export class Control {
  readonly #state: State;
  #answers: Partial<Answer>[] = [];
  #faults: { readonly path: string; readonly fault: Fault; left: number }[] = [];
  #requests: SeenRequest[] = [];

  /** What the service offers instead of its usual configurations, by their names in the reply. */
  configurations: Fields = {};
  /** The flags by which the app is changed from outside. */
  remoteFlags: Fields = {};
  /** How many further bots stand in the first group of the catalogue, and among each user's own. */
  bots: { readonly offered?: number; readonly own?: number } = {};

  /** What single bots answer, by their uids, when several are asked the same. */
  botAnswers: Readonly<Record<string, Partial<Answer>>> = {};

  /** What the service has sent by e-mail, oldest first. */
  emails: { readonly to: string; readonly code: string }[] = [];

  /** What was sent to the users' devices, oldest first. */
  notifications: object[] = [];

  /** How files are read from now on: at once without it. */
  fileReading: FileReading | undefined;

  constructor(state: State) {
    this.#state = state;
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

  /** Remembers the request and answers what is to go wrong with it. */
  admit(request: SeenRequest): Fault {
    this.#requests.push(request);
    if (this.#requests.length > keptRequests) this.#requests.shift();
    const found = this.#faults.find(({ path, left }) => left > 0 && request.path.startsWith(path));
    if (!found) return {};
    found.left -= 1;
    return found.fault;
  }

  /** Gives a person who has signed in before some earlier conversations. */
  addConversations(email: string, conversations: readonly PastConversation[]): void {
    const [, user] = this.#state.users.entries().find(([, user]) => user.email === email)!;
    for (const past of conversations) addPastConversation(this.#state, user, past);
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
    this.configurations = {};
    this.remoteFlags = {};
    this.bots = {};
    this.botAnswers = {};
    this.emails = [];
    this.notifications = [];
    this.fileReading = undefined;
  }
}
