import type { Fields } from "../fields";
import type { State, User } from "../State";
import { answerTo, type Piece } from "./answerTo";

/** A row of a run as the service keeps and sends it: a question, or a piece of the agent's output. */
export interface RunRow {
  readonly is_feedback: boolean;
  readonly data: Fields;
}

/** What the search agent was asked and has answered. */
export interface AgentRun {
  readonly userUid: string;
  readonly title: string;
  readonly status: "running" | "waiting" | "ended" | "paused";
  readonly isPublic: boolean;
  readonly createdAt: number;
  readonly updatedAt: number;
  readonly rows: readonly RunRow[];
  /** How much of its work is done, for a run that is at work. */
  readonly done: number;
}

export const agentRuns = (state: State) => state.table<AgentRun>("agentRuns");
const known = (state: State) => state.table<true>("agentUsers");

const hour = 3_600_000;
const questionOf = (input: string): RunRow => ({ is_feedback: false, data: { input } });
const rowsOf = (pieces: readonly Piece[]): RunRow[] => pieces.map(({ data }) => ({ is_feedback: true, data }));
/** From a newer version of the agent. */
const unreadable: RunRow = { is_feedback: true, data: { id: 1, type: "hologram", data: {} } };

/** The runs of one person, who has made three of them long ago. */
export function runsOf(state: State, { uid }: User): [id: string, run: AgentRun][] {
  const runs = agentRuns(state);
  if (!known(state).get(uid)) {
    known(state).set(uid, true);
    const now = Date.now();
    const add = (title: string, age: number, run: Partial<AgentRun>) => {
      const times = { createdAt: now - age * hour, updatedAt: now - age * hour };
      const usual = { status: "ended", isPublic: false, rows: [], done: 0 } as const;
      runs.set(crypto.randomUUID(), { userUid: uid, title, ...times, ...usual, ...run });
    };
    const [first, second] = ["Why is the second cup of tea better?", "And how long should the tea steep?"];
    const answered = answerTo(first, 1);
    add(first, 30, {
      rows: [questionOf(first), unreadable, ...rowsOf(answered), questionOf(second), ...rowsOf(answerTo(second, 10))],
    });
    const failed = "When does the next ship to the island leave?";
    const error = {
      id: 99,
      type: "error",
      data: { name: "SourceError", message: "The harbour's timetable is closed." },
    };
    add(failed, 54, {
      rows: [questionOf(failed), ...rowsOf(answerTo(failed, 1).slice(0, 3)), { is_feedback: true, data: error }],
    });
    const open = openQuestion;
    add(open, 5, { status: "running", rows: [questionOf(open), unreadable] });
  }
  return runs.entries().filter(([, run]) => run.userUid === uid);
}

/** Its run begins to work when somebody first listens. */
const openQuestion = "What has changed around the footbridge?";
