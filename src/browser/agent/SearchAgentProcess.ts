import { deepEquals } from "../../foundation/deepEquals";
import type { AgentAskForm, AgentFeedback, AgentSource, AgentStatus, FeedbackOf } from "./agentMessages";

export const SearchAgentProcessStatus = {
  /** The agent has asked back. */
  waiting: "waiting",
  running: "running",
  success: "success",
  failure: "failure",
  /** It ended without an answer. */
  stopped: "stopped",
} as const;
export type SearchAgentProcessStatus = (typeof SearchAgentProcessStatus)[keyof typeof SearchAgentProcessStatus];

export interface AgentFormAnswer {
  readonly question: AgentAskForm;
  /** In the order in which they were ticked. */
  readonly selected: readonly string[];
  readonly freeAnswer: string;
}

/** What the agent asks back, and what the user has entered so far. */
export interface AgentFormState {
  readonly ask: FeedbackOf<"client_action">;
  readonly answers: readonly AgentFormAnswer[];
}

/** One question of a run, with everything that came for it. */
export interface SearchAgentProcess {
  readonly id: string;
  readonly question: string;
  readonly feedback: readonly AgentFeedback[];
  readonly status: SearchAgentProcessStatus;
  /** Whether its steps are to be seen. */
  readonly expanded: boolean;
  /** The user has decided on `expanded`. */
  readonly userToggled: boolean;
  readonly form: AgentFormState | undefined;
  readonly stages: readonly FeedbackOf<"stage">[];
  readonly sources: readonly AgentSource[];
  readonly answer: FeedbackOf<"text"> | undefined;
  readonly error: FeedbackOf<"error"> | undefined;
}

/** What a process was like before, as far as the user has a hand in it. */
type Former = Pick<SearchAgentProcess, "id" | "expanded" | "userToggled" | "form">;

export const isAtWork = (status: string) => status === "running" || status === "waiting";

/** Puts a process together from what has come for it. Only a run's last one can be at work or ask back. */
export function processOf(
  question: string,
  feedback: readonly AgentFeedback[],
  agentStatus: AgentStatus,
  former?: Former,
  isLast = true,
): SearchAgentProcess {
  const stages = feedback.filter((piece) => piece.type === "stage").filter(({ data }) => !data.hidden);
  const answer = feedback.findLast((piece) => piece.type === "text");
  // A hidden step decides nothing.
  const current = feedback.findLast((piece) => piece.type !== "stage" || !piece.data.hidden);
  const asksBack = isLast && current?.type === "client_action" && current.data.action === "ask";
  const form = asksBack ? formOf(current, former) : undefined;
  // Whoever has seen the steps come goes on seeing them until there is an answer.
  const isFollowed = isAtWork(agentStatus) || former?.expanded === true;
  return {
    id: former?.id ?? crypto.randomUUID(),
    question,
    feedback,
    status: processStatusFor(current, agentStatus, form),
    expanded: former?.userToggled ? former.expanded : form !== undefined || (!answer && isFollowed),
    userToggled: former?.userToggled ?? false,
    form,
    stages,
    sources: stages.flatMap(({ data }) => data.searchResults),
    answer,
    error: feedback.findLast((piece) => piece.type === "error"),
  };
}

function processStatusFor(
  current: AgentFeedback | undefined,
  agentStatus: AgentStatus,
  form: AgentFormState | undefined,
): SearchAgentProcessStatus {
  if (current?.type === "error") return "failure";
  if (isAtWork(agentStatus)) return form ? "waiting" : "running";
  return current?.type === "text" ? "success" : "stopped";
}

/** What was entered stays as long as the agent asks the same. */
function formOf(ask: FeedbackOf<"client_action">, former: Former | undefined): AgentFormState {
  if (former?.form && deepEquals(former.form.ask, ask)) return former.form;
  return { ask, answers: ask.data.questions.map((question) => ({ question, selected: [], freeAnswer: "" })) };
}

/** Adds a piece of output, or changes the one that has its id. */
export function mergeFeedback(held: readonly AgentFeedback[], piece: AgentFeedback): readonly AgentFeedback[] {
  const place = piece.action === "create" ? -1 : held.findIndex(({ id }) => id === piece.id);
  if (place >= 0) return held.with(place, piece.action === "append" ? appendFeedback(held[place]!, piece) : piece);
  // Pieces can come out of order.
  return held.toSpliced(held.findLastIndex(({ id }) => id <= piece.id) + 1, 0, piece);
}

/** Adds a piece to the text or stage that it continues. Any other piece takes the place of what was held. */
function appendFeedback(held: AgentFeedback, piece: AgentFeedback): AgentFeedback {
  if (held.type === "text" && piece.type === "text") return { ...piece, data: held.data + piece.data };
  if (held.type !== "stage" || piece.type !== "stage") return piece;
  const data = {
    ...piece.data,
    message: held.data.message + piece.data.message,
    text: held.data.text + piece.data.text,
    tags: [...held.data.tags, ...piece.data.tags],
    images: [...held.data.images, ...piece.data.images],
    searchResults: [...held.data.searchResults, ...piece.data.searchResults],
    attachments: [...held.data.attachments, ...piece.data.attachments],
  };
  return { ...piece, data };
}
