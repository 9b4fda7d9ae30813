import { randomBytes } from "node:crypto";
import type { LocalService } from "../Call";
import { Refusal, refusalCode } from "../envelope";
import type { Fields } from "../fields";
import type { State, User } from "../State";
import type { Table } from "../Store";
import type { FilmWish } from "../videos/film.thread";
import type { Wish } from "./paint.thread";
import { type NextRun, RunScript } from "./RunScript";

/**
 * What somebody asked for, and when. How it stands follows from the clock, so it goes on while nobody looks and outlives
 * a restart. Its pictures are drawn when somebody wants to see them.
 */
export interface Run {
  readonly id: number;
  /** Stands in the addresses of its pictures, so that nobody guesses them. */
  readonly secret: string;
  readonly userUid: string;
  readonly userId: number;
  readonly taskType: string;
  /** How it was asked for, as the wire has it. */
  readonly createInfo: Fields;
  readonly wish: Wish;
  /** The addresses of the photos that it is made from. */
  readonly photos: readonly string[];
  /** How many pictures it makes. */
  readonly count: number;
  /** What it makes in place of a picture, which is then the film's first one. */
  readonly film?: FilmWish | undefined;
  readonly askedAt: number;
  readonly seconds: number;
  /** 0, or why it fails. */
  readonly resultCode: number;
  readonly reason?: string | undefined;
  /** What the picture bot says of it meanwhile. */
  readonly queue?: string | undefined;
}

export const runsOf = (state: State): Table<Run> => state.table<Run>("runs");

/** The first number from this one on that no run has. */
export function freeId(runs: Table<Run>, from: number): number {
  let id = from;
  while (runs.get(String(id))) id += 1;
  return id;
}

const usualSeconds = 4;

/** As in the chat, some words choose how it goes. */
const scripted: readonly (NextRun & { readonly word: RegExp })[] = [
  { word: /\brefuse\b/i, resultCode: 30100, reason: "This can't be drawn" },
  { word: /\berror\b/i, resultCode: 30502, reason: "Too many people are asking right now" },
  { word: /\bslow\b/i, seconds: 60 },
];

export function startRun(
  { state, control }: LocalService,
  user: User,
  asked: Pick<Run, "taskType" | "createInfo" | "wish" | "photos" | "count" | "film"> & {
    /** What is there at once follows no script. */
    readonly seconds?: 0;
  },
  expectedSeconds = usualSeconds,
): Run {
  const runs = runsOf(state);
  const { words } = asked.film ?? asked.wish;
  const script = () => control.of(RunScript).next.shift() ?? scripted.find(({ word }) => word.test(words)) ?? {};
  const { seconds = expectedSeconds, resultCode = 0, reason, queue }: NextRun = asked.seconds === 0 ? asked : script();
  const askedAt = Date.now();
  const id = freeId(runs, askedAt);
  return runs.set(String(id), {
    ...asked,
    id,
    secret: randomBytes(9).toString("base64url"),
    userUid: user.uid,
    userId: user.id,
    askedAt,
    seconds,
    resultCode,
    reason,
    queue,
  });
}

/** Another user's run is as unknown as one that never was. */
export function ownRun(state: State, user: User, id: string): Run {
  const run = runsOf(state).get(id);
  if (run?.userUid !== user.uid) throw new Refusal(refusalCode.notFound, "This run doesn't exist");
  return run;
}

const endOf = ({ askedAt, seconds }: Run) => askedAt + seconds * 1000;
export const hasEnded = (run: Run): boolean => Date.now() >= endOf(run);

export function pictureAddressesOf(run: Run, appOrigin: string, size: "large" | "small" = "large"): string[] {
  const folder = `${appOrigin}/api/drawn/${run.id}-${run.secret}/${size}`;
  const type = isDrawing(run) && size === "large" ? "svg" : "jpg";
  return Array.from({ length: run.count }, (_, index) => `${folder}/${index + 1}.${type}`);
}

/** A wish for a vector gets an SVG, of which there are no small pictures. */
export const isDrawing = ({ wish }: Run): boolean => /\bvector\b/i.test(wish.words);

const filmAddressOf = ({ id, secret }: Run, appOrigin: string) => `${appOrigin}/api/films/${id}-${secret}.mp4`;

/** The run as the service's records have it. */
export function recordOf(run: Run, appOrigin: string) {
  const isOver = hasEnded(run);
  const large = pictureAddressesOf(run, appOrigin);
  const small = isDrawing(run) ? large.map(() => "") : pictureAddressesOf(run, appOrigin, "small");
  if (run.film) large[0] = filmAddressOf(run, appOrigin);
  const made = { cdn_url: large[0], cdn_url_list: large, thumbnail_url: small[0], thumbnail_url_list: small };
  return {
    id: String(run.id),
    user_id: run.userId,
    created_at: new Date(run.askedAt).toISOString(),
    updated_at: isOver ? new Date(endOf(run)).toISOString() : "",
    task_type: run.taskType,
    result_code: isOver ? run.resultCode : -1,
    result: isOver ? (run.resultCode === 0 ? made : { error_msg: run.reason }) : undefined,
  };
}
