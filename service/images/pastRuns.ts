/*
 * Puts a run into the state's table as though it had been asked for at a given time, with defaults
 * for whatever the caller leaves out.
 */
import { randomBytes } from "node:crypto";
import type { State, User } from "../State";
import { freeId, type Run, runsOf } from "./Run";

/** Something that a user has had made before. */
export interface PastRun
  extends Partial<Pick<Run, "seconds" | "count" | "resultCode" | "reason" | "taskType" | "createInfo">> {
  /** When it was asked for, in ms since the epoch. */
  readonly at: number;
  readonly words?: string;
  /** It has made a film. */
  readonly isFilm?: boolean;
}

export function addPastRun(state: State, user: User, past: PastRun): Run {
  const { at, words = "a boat on a lake", taskType = "text_to_image", count = 1, seconds = 4, resultCode = 0 } = past;
  // Taken in a second step because it depends on the task type after its default: "image_to_video"
  // counts as a film unless the caller says otherwise.
  const { isFilm = taskType.endsWith("_to_video") } = past;
  const runs = runsOf(state);
  // The id also serves as the table key, in the task's uid and, modulo 1000, as the seed.
  const id = freeId(runs, at);
  const [width, height] = [768, 768];
  return runs.set(String(id), {
    id,
    secret: randomBytes(9).toString("base64url"),
    userUid: user.uid,
    userId: user.id,
    taskType,
    createInfo: past.createInfo ?? {
      task_uid: `task:${id}`,
      task_type: taskType,
      prompt: words,
      model_type: "flux_pro",
      aspect_ratio: "1:1",
    },
    wish: { words, seed: id % 1000, width, height },
    photos: [],
    count,
    ...(isFilm && { film: { words, seed: id % 1000, width: 320, height: 320, seconds: 2 } }),
    askedAt: at,
    seconds,
    resultCode,
    reason: past.reason,
  });
}
