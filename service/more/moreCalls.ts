/*
 * Draws the steps of a conversation, each stronger than the one before, and makes clips of the
 * pictures. Steps and clips are both runs in the same table, told apart by createInfo: task_uid
 * for a step, film_uid for a clip. A create call starts runs, and the app then asks for their
 * status until a result is there. The status isn't stored but worked out from the time that has
 * passed, apart from a cancellation, which is written into the run. Every lookup goes through the
 * signed-in user's own runs.
 */
import { isDeepStrictEqual } from "node:util";
import type { Call, Calls } from "../Call";
import { envelope } from "../envelope";
import { type Fields, integer, object, objects, text, texts } from "../fields";
import { hasEnded, pictureAddressesOf, type Run, recordOf, runsOf, startRun } from "../images/Run";
import { refuse, seedOf } from "../images/readWish";
import type { Table } from "../Store";
import { signedInUser } from "../sessions";
import { filmOf } from "../videos/films";
import { checkSignature, questionsOf } from "./checkStep";
import { MoreScript } from "./MoreScript";

/** In pixels. */
const side = 1024;
const clipSide = 480;
/** The part of a step's time for which it stands in the queue. */
const queueShare = 0.4;

/**
 * The result code by which statusOf tells a cancelled run from a failed one.
 */
const cancelled = -200;
const ownRuns = (call: Call): Run[] => {
  const { uid } = signedInUser(call);
  return runsOf(call.service.state)
    .entries()
    .map(([, run]) => run)
    .filter(({ userUid }) => userUid === uid);
};
/**
 * A uid that belongs to somebody else's run is not found, just like an unknown one.
 */
const runWithUid = (call: Call, uid: string) => ownRuns(call).find(({ createInfo }) => createInfo.task_uid === uid);

/** The part of its time that has passed, from 0 to 1. */
const passedPart = ({ askedAt, seconds }: Run) => Math.min(1, (Date.now() - askedAt) / 1000 / Math.max(seconds, 0.001));

function end(runs: Table<Run>, run: Run): void {
  // A run that has ended keeps its result. For the others, 0 seconds leave no time to wait for.
  if (!hasEnded(run)) runs.set(String(run.id), { ...run, seconds: 0, resultCode: cancelled });
}

/** What the app has to send back as it is. */
function toolCallsOf({ id, wish }: Run) {
  // Everything here is derived from the run, with nothing random, because checkAnswers builds it
  // again later and compares. A change of shape would refuse the answers that the app already
  // holds.
  const call = { id: `call_${id}`, index: 0, type: "function" };
  // The arguments are compared as a string, so even the order of the two keys matters.
  const fn = { name: "draw", arguments: JSON.stringify({ prompt: wish.words, strength: wish.strength }) };
  return {
    tool_call_id: call.id,
    tool_calls: [{ ...call, function: fn }],
    tool_call_result_list: [
      {
        tool_call_id: call.id,
        success: true,
        type: "image",
        content: "",
        extra: { extra_message: [], seed: wish.seed },
      },
    ],
  };
}

/** Returns the runs of the answers so far. */
function checkAnswers(call: Call, messages: readonly Fields[]): Run[] {
  const runs = ownRuns(call);
  const answers = messages.filter(({ role }) => role === "assistant");
  return answers.map(({ image_url: url, tool_calls_info: info }) => {
    // The answer is tied to its run by the address of the picture, and only the user's own runs
    // are searched.
    const run = runs.find((each) => pictureAddressesOf(each, call.service.appOrigin)[0] === url);
    if (!run) refuse("This picture was never drawn here");
    if (!isDeepStrictEqual(info, toolCallsOf(run))) refuse("The tool calls differ from those that were sent");
    return run;
  });
}

function statusOf(run: Run): string {
  if (hasEnded(run)) return run.resultCode === 0 ? "success" : run.resultCode === cancelled ? "cancel" : "fail";
  // A run of 10 seconds is pending for the first 4 and running for the rest, unless a queue text
  // keeps it pending.
  return run.queue || passedPart(run) < queueShare ? "pending" : "running";
}

function stepDetail(run: Run): string {
  if (hasEnded(run)) return run.reason ?? "";
  if (statusOf(run) === "running") return "Painting...";
  // The people in the queue are the seconds left in it. Of a 10-second run, 1.5 seconds in, (0.4 -
  // 0.15) * 10 = 2.5 gives 3 people; after 3.5 seconds it is 1, "You are next". A queue text of
  // the run's own goes before this.
  const before = Math.ceil((queueShare - passedPart(run)) * run.seconds);
  return run.queue ?? (before > 1 ? `${before} people are before you` : "You are next");
}

/** Pictures that get more with each message of a conversation, and clips of them. */
export const moreCalls: Calls = {
  "POST /make_it_more/create_gen_image_task": (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    const [data, taskInfo] = [object(body, "data"), object(body, "task_info")];
    const taskUid = text(taskInfo, "task_uid");
    // The value isn't used, but the field has to be there as text.
    text(taskInfo, "language");
    const example = text(data, "example_input");
    checkSignature(taskUid, integer(data, "timestamp"), text(data, "signature"));
    // A task uid counts once. A second run with it couldn't be found, since runWithUid returns the
    // first match.
    if (runWithUid(call, taskUid)) refuse("This step was asked for before");
    const messages = objects(data, "messages");
    const questions = questionsOf(messages);
    // Every answer is checked, though only the first one's run is needed for the words.
    const [first] = checkAnswers(call, messages);
    // One scene for each conversation. An example comes in English, too, whatever language the user reads it in.
    const words = first?.wish.words ?? (example || questions[0]!);
    const look = { words, seed: seedOf(text(data, "session_id")), width: side, height: side };
    // The task_uid in createInfo is what the later calls search for. Strength counts the questions
    // after the first: 0 for a new conversation, 1 once there are two.
    const run = startRun(service, user, {
      taskType: text(taskInfo, "task_type"),
      createInfo: { task_uid: taskUid },
      wish: { ...look, strength: questions.length - 1 },
      photos: [],
      count: 1,
    });
    return envelope({ id: run.id });
  },

  "POST /make_it_more/loop_gen_image_task": (call) => {
    const run = runWithUid(call, text(object(call.body, "task_info"), "task_uid"));
    const status = run ? statusOf(run) : "not_found";
    const state = { pending_seconds: 0, pending_seq: 0, status, status_detail: run ? stepDetail(run) : "" };
    // An unknown task is a status and not a refusal. The result is added only after success.
    if (!run || status !== "success") return envelope(state);
    const { words, strength = 0 } = run.wish;
    const result = {
      content: strength ? "More of it!" : "Here it is!",
      image_url: pictureAddressesOf(run, call.service.appOrigin)[0],
      need_wait_time: 0,
      out_put: "",
      prompt: `${words}, ${strength} times more`,
      tool_calls_info: toolCallsOf(run),
    };
    return envelope({ ...state, result });
  },

  "POST /make_it_more/cancel_gen_image_task": (call) => {
    const run = runWithUid(call, text(call.body, "task_uid"));
    // Read before the run is ended, for the check alone.
    text(call.body, "session_id");
    if (run) end(runsOf(call.service.state), run);
    return envelope();
  },

  "POST /make_it_more/create_task_gen_video": (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    const [filmUid, uids] = [text(body, "task_gen_video_uid"), texts(body, "task_images_uids")];
    if (uids.length === 0) refuse("There is no picture to be moved");
    if (clipsOf(call, filmUid).length > 0) refuse("This film was asked for before");
    const { filmSeconds, filmStatus, clipSeconds } = service.control.of(MoreScript);
    // All pictures are looked up before the first clip starts, so one unknown uid doesn't leave
    // half a film behind.
    const steps = uids.map((uid) => runWithUid(call, uid) ?? refuse(`There is no picture "${uid}"`));
    for (const [index, step] of steps.entries()) {
      const { id, ...clip } = startRun(service, user, {
        taskType: "gen_video",
        createInfo: { film_uid: filmUid, image_uid: uids[index] },
        wish: step.wish,
        photos: pictureAddressesOf(step, service.appOrigin),
        count: 1,
        film: { words: "", seed: 1, width: clipSide, height: clipSide, seconds: clipSeconds, motion: 120 },
        seconds: 0,
      });
      // Replaces the run just started, under the same id, with the time and the end that the
      // script wants. The result code may be set this early because statusOf looks at it only
      // after the run has ended.
      const run = { ...clip, id, seconds: filmSeconds, resultCode: filmStatus === "fail" ? 500 : 0 };
      // The answer doesn't wait for the film. Without the catch, a failure would be an unhandled
      // rejection, which by default ends a Node process.
      void filmOf(service, runsOf(service.state).set(String(id), run)).catch(() => {}); // the app learns of a failure when it fetches the film
    }
    return envelope();
  },

  "POST /make_it_more/get_task_gen_video": (call) => {
    const clips = clipsOf(call, text(call.body, "task_gen_video_uid"));
    const [first] = clips;
    if (!first) return envelope({ status: "not_found" });
    // The first clip speaks for all of them: they start in one call, with the same length and the
    // same end.
    const status = statusOf(first);
    if (status === "pending") return envelope({ status, pending_msg: stepDetail(first) });
    const progress = { status, prog_percent: passedPart(first) };
    if (status !== "success") return envelope(progress);
    const result = clips.map((clip) => {
      const { result } = recordOf(clip, call.service.appOrigin);
      // Without an address in the record, video_url is undefined and so drops out of the JSON.
      const videoUrl = result && "cdn_url" in result ? result.cdn_url : undefined;
      return { task_image_uid: clip.createInfo.image_uid, video_url: videoUrl };
    });
    return envelope({ ...progress, result });
  },

  "POST /make_it_more/cancel_task_gen_video": (call) => {
    const runs = runsOf(call.service.state);
    // The list of clips is complete before end begins to change the table.
    for (const clip of clipsOf(call, text(call.body, "task_id"))) end(runs, clip);
    return envelope();
  },
};

/**
 * Stands below its users, which works because the handlers run at a request, long after the module
 * has loaded. An unknown film gives an empty list.
 */
const clipsOf = (call: Call, filmUid: string) =>
  ownRuns(call).filter(({ createInfo }) => createInfo.film_uid === filmUid);
