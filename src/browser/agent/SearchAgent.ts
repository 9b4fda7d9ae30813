import { UnsentText } from "../../data/UnsentText";
import { deepEquals } from "../../foundation/deepEquals";
import { Notifier } from "../../foundation/Notifier";
import type { ApiFailure } from "../../foundation/requests/ApiResult";
import { isUnknown } from "../../foundation/requests/isUnknown";
import { AgentConnection } from "./AgentConnection";
import {
  type AgentEvent,
  type AgentFeedback,
  type AgentSource,
  type AgentStatus,
  readAgentPayload,
} from "./agentMessages";
import { FaviconLoader } from "./FaviconLoader";
import {
  type AgentFormAnswer,
  isAtWork,
  mergeFeedback,
  processOf,
  type SearchAgentProcess,
} from "./SearchAgentProcess";
import { type AgentTaskMessageList, sharedMessageList, taskMessageList } from "./searchAgentApi";

/** Before a run is read again, in ms. */
const pause = 5000;

/** A run of the search agent. It goes on while nobody looks at it, and each of its pages shows the same one. */
export class SearchAgent extends Notifier {
  readonly taskId: string;
  readonly isShared: boolean;
  readonly icons = new FaviconLoader();
  title = "";
  status: AgentStatus = "ended";
  processes: readonly SearchAgentProcess[] = [];
  /** Each address and number once, in the order in which they came. */
  sources: readonly AgentSource[] = [];
  /** Where the user was in it, in px. */
  scrollOffset = 0;
  readonly #draft: UnsentText;
  #viewers = 0;
  #connection: { close(): void } | undefined;
  /** What has come while the stored run is being read. */
  #heard: AgentEvent[] | undefined;
  /** The stored run had to be read, and couldn't be. */
  #isIncomplete = false;
  #retry: ReturnType<typeof setTimeout> | undefined;
  #isDeleted = false;

  constructor(taskId: string, isShared = false) {
    super();
    this.taskId = taskId;
    this.isShared = isShared;
    this.#draft = new UnsentText(`search/${taskId}`, "");
  }

  /** What was typed below it and isn't asked yet. */
  get draft(): string {
    return this.#draft.value;
  }

  /** Follows the run for a page until the returned function is called. */
  hold(): () => void {
    this.#viewers += 1;
    this.#follow();
    if (this.#isIncomplete) void this.read();
    return () => {
      this.#viewers -= 1;
      this.#follow();
      if (this.#isDeleted) this.delete();
    };
  }

  /** The service has no such run any more. As long as it's on the screen one can still read it. */
  delete(): void {
    this.#isDeleted = true;
    if (this.#viewers === 0) this.dispose();
  }

  /** Reads the run as the service has stored it, and goes on from there. Returns why that failed. */
  async read(isOver = false): Promise<ApiFailure | undefined> {
    const heard: AgentEvent[] = [];
    this.#heard = heard;
    const ask = this.isShared ? sharedMessageList : taskMessageList;
    const reply = await ask({ taskId: this.taskId });
    if (this.disposed || this.#heard !== heard) return undefined;
    this.#heard = undefined;
    this.#isIncomplete = !reply.data && !isUnknown(reply);
    if (reply.data) this.#takeStored(reply.data, heard, isOver);
    else for (const event of heard) this.#take(event);
    this.notifyListenersSafely();
    this.#follow();
    clearTimeout(this.#retry);
    if (this.#isIncomplete) this.#retry = setTimeout(() => this.#viewers > 0 && this.#look(isOver), pause);
    return reply.data ? undefined : reply;
  }

  receiveAgentPayload(payload: unknown): void {
    const events = readAgentPayload(payload);
    if (events.length === 0) return;
    if (this.#heard) {
      this.#heard.push(...events);
      return;
    }
    const wasAtWork = isAtWork(this.status);
    for (const event of events) this.#take(event);
    this.notifyListenersSafely();
    this.#follow();
    // Something may have been lost on the way.
    if (wasAtWork && !isAtWork(this.status)) void this.read(true);
  }

  setDraft(draft: string): void {
    this.#draft.set(draft);
    this.notifyListenersSafely();
  }

  toggleExpanded({ id }: SearchAgentProcess): void {
    this.#change(id, (process) => ({ ...process, expanded: !process.expanded, userToggled: true }));
  }

  changeAnswer({ id }: SearchAgentProcess, index: number, change: Partial<AgentFormAnswer>): void {
    this.#change(id, ({ form, ...process }) => {
      const answers = form?.answers.map((answer, at) => (at === index ? { ...answer, ...change } : answer));
      return { ...process, form: form && { ...form, answers: answers! } };
    });
  }

  override dispose(): void {
    super.dispose();
    this.#draft.forget();
    this.icons.dispose();
    clearTimeout(this.#retry);
    this.#follow();
  }

  #change(id: string, change: (process: SearchAgentProcess) => SearchAgentProcess): void {
    this.processes = this.processes.map((process) => (process.id === id ? change(process) : process));
    this.notifyListenersSafely();
  }

  #take(event: AgentEvent): void {
    const last = this.processes.at(-1);
    if ("status" in event) this.status = event.status;
    else if (!last)
      return; // it answers nothing
    else if (event.feedback.type === "error") this.status = "ended";
    if (!last) return;
    const feedback = "feedback" in event ? mergeFeedback(last.feedback, event.feedback) : last.feedback;
    this.processes = this.processes.with(-1, processOf(last.question, feedback, this.status, last));
    if ("feedback" in event) this.#addSources([event.feedback]);
  }

  /** `heard` begins somewhere in what is stored, or behind it. */
  #takeStored({ task, messageList }: AgentTaskMessageList, heard: readonly AgentEvent[], isOver: boolean): void {
    const groups: { question: string; feedback: AgentFeedback[] }[] = [];
    for (const message of messageList) {
      if ("question" in message) groups.push({ question: message.question, feedback: [] });
      else groups.at(-1)?.feedback.push(message.feedback);
    }
    const stored = groups.flatMap(({ feedback }) => feedback);
    this.title = task.title;
    this.status = isOver && isAtWork(task.status) ? "ended" : task.status;
    const before = this.processes;
    this.processes = groups.map(({ question, feedback }, index) => {
      const isLast = index === groups.length - 1;
      const merged = feedback.reduce<readonly AgentFeedback[]>(mergeFeedback, []);
      const whole = withHeard(merged, before[index]?.feedback ?? []);
      const process = processOf(question, whole, isLast ? this.status : "ended", before[index], isLast);
      return deepEquals(process, before[index]) ? before[index]! : process;
    });
    this.#addSources(stored);
    for (const event of withoutStored(heard, stored)) this.#take(event);
  }

  #addSources(feedback: readonly AgentFeedback[]): void {
    const found = feedback.flatMap((piece) => (piece.type === "stage" ? piece.data.searchResults : []));
    if (found.length === 0) return;
    const known = new Set(this.sources.map(keyOf));
    const added = found.filter((source) => !known.has(keyOf(source)) && known.add(keyOf(source)));
    if (added.length === 0) return;
    this.sources = [...this.sources, ...added];
    void this.icons.request(added);
  }

  /** A run at work has a connection. One that waits for an answer needs it only while somebody is there to see it. */
  #follow(): void {
    const isForgotten = this.#viewers === 0 && (this.isShared || this.processes.at(-1)?.status === "waiting");
    const isWanted = isAtWork(this.status) && !isForgotten && !this.disposed;
    if (isWanted) this.#connection ??= this.#connect();
    else {
      this.#connection?.close();
      this.#connection = undefined;
    }
  }

  /**
   * Reads the run once more, unless it is being read already: without a connection no events come meanwhile that this
   * reading could miss.
   */
  #look(isOver = false): void {
    if (!this.#heard) void this.read(isOver);
  }

  #connect(): { close(): void } {
    if (this.isShared) {
      const timer = setInterval(() => this.#look(), pause); // the socket is for its owner
      return { close: () => clearInterval(timer) };
    }
    return new AgentConnection(this.taskId, {
      onMessage: (payload) => this.receiveAgentPayload(payload),
      onOpen: () => this.read(),
      onFailed: () => this.#look(),
    });
  }
}

const keyOf = ({ url, idx }: AgentSource) => `${idx} ${url}`;

/** The service may store a run later than it tells of it. What has been heard stays until then. */
function withHeard(stored: readonly AgentFeedback[], heard: readonly AgentFeedback[]): readonly AgentFeedback[] {
  return heard.reduce((all, piece) => {
    const place = all.findIndex(({ id }) => id === piece.id);
    if (place < 0) return mergeFeedback(all, piece);
    return isLonger(piece, all[place]!) ? all.with(place, piece) : all;
  }, stored);
}

function isLonger(heard: AgentFeedback, stored: AgentFeedback): boolean {
  const [words, known] = [wordsIn(heard), wordsIn(stored)];
  return heard.type === stored.type && words.length > known.length && words.startsWith(known);
}

function wordsIn({ type, data }: AgentFeedback): string {
  if (type === "text") return data;
  return type === "stage" ? data.message + data.text : "";
}

/** Leaves out the events whose output is at the end of what is stored. */
function withoutStored(heard: readonly AgentEvent[], stored: readonly AgentFeedback[]): readonly AgentEvent[] {
  const pieces = heard.flatMap((event, index) => ("feedback" in event ? { index, feedback: event.feedback } : []));
  for (let count = Math.min(pieces.length, stored.length); count > 0; count--) {
    const end = stored.slice(-count);
    if (pieces.slice(0, count).every(({ feedback }, index) => deepEquals(feedback, end[index]))) {
      return heard.slice(pieces[count - 1]!.index + 1);
    }
  }
  return heard;
}
