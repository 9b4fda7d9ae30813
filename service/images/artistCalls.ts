/*
 * Lets a user ask the picture bot for images and follow the tasks. Creating a task starts a run
 * and then puts the question into the user's conversation with the bot. The status and list calls
 * store nothing: they find the runs again and work out from the clock how each stands. A task is
 * visible only while both its run and its question exist.
 */
import { pictureBotUid } from "../bots/localBots";
import type { Call, Calls } from "../Call";
import { UserConversation } from "../chat/UserConversation";
import { envelope } from "../envelope";
import { integer, object, text } from "../fields";
import { signedInUser } from "../sessions";
import { hasEnded, pictureAddressesOf, type Run, runsOf, startRun } from "./Run";

const taskType = "artist_bot:text_to_img";
/** The picture bot has one conversation with each user. */
const conversationId = "conv:artist";
const conversationOf = (call: Call) => new UserConversation(call.service.state, signedInUser(call), conversationId);

/** The user's tasks whose question still stands in the conversation, the oldest first. */
function tasksOf(call: Call): Run[] {
  const user = signedInUser(call);
  const conversation = conversationOf(call);
  // The table holds the runs of all users and kinds, hence both checks. The item's id must be
  // built as in the create call, or no task is found.
  return runsOf(call.service.state)
    .entries()
    .map(([, run]) => run)
    .filter((run) => run.userUid === user.uid && run.taskType === taskType)
    .filter(({ createInfo }) => conversation.item(`${createInfo.task_uid}-prompt`) !== undefined);
}

function taskRecord(call: Call, run: Run) {
  const { wish, resultCode, reason = "" } = run;
  // Asked once, so that status, code and result agree even if the run ends while the record is
  // being built.
  const isOver = hasEnded(run);
  const [urls, small] = [
    pictureAddressesOf(run, call.service.appOrigin),
    pictureAddressesOf(run, call.service.appOrigin, "small"),
  ];
  // The picture at index 0 has the address ending in "1" and is drawn with the wish's seed plus 1,
  // so a wish with seed 500 reports 501 here.
  const images = urls.map((url, index) => ({
    seed: wish.seed + index + 1,
    finish_reason: "SUCCESS",
    url,
    thumbnail: small[index],
  }));
  // The outcome is settled when the run starts but hidden until its time is up. A run with code
  // 30100 first shows "running", or its `queue` text, with code -1, and only then "failed" with
  // 30100 and the reason.
  return {
    id: run.id,
    uid: run.createInfo.task_uid,
    created_at: new Date(run.askedAt).toISOString(),
    seq: 0,
    data: { origin_input: wish.words, prompt: wish.words },
    task_type: taskType,
    result: isOver && resultCode === 0 ? { images } : {},
    status: isOver ? (resultCode === 0 ? "complete" : "failed") : (run.queue ?? "running"),
    result_code: isOver ? resultCode : -1,
    failed_reason: isOver ? reason : "",
  };
}

function statusOf(call: Call, taskUid: string) {
  const run = tasksOf(call).find(({ createInfo }) => createInfo.task_uid === taskUid);
  // An unknown task is an ordinary reply with its own status, not a refusal. The same goes for one
  // whose question has left the conversation.
  if (!run) return envelope({ status: "not_found", msg: "" });
  const task = taskRecord(call, run);
  return envelope({ object: task, status: task.status, msg: task.failed_reason });
}

export const artistCalls: Calls = {
  "POST /artist_bot/create_generate_image_task": (call) => {
    const { service, body } = call;
    const [taskUid, type] = [text(body, "task_uid"), text(body, "task_type")];
    const data = object(body, "data");
    const words = text(data, "prompt");
    // The seed varies with the clock but is kept in the run, so later drawings of a picture agree.
    // A uid of 36 characters gives 252 plus 0 to 999.
    const run = startRun(service, signedInUser(call), {
      taskType: type,
      createInfo: { task_uid: taskUid },
      wish: { words, seed: taskUid.length * 7 + (Date.now() % 1000), width: 768, height: 768 },
      photos: [],
      count: integer(object(data, "param"), "image_count"),
    });
    const conversation = conversationOf(call);
    conversation.open(text(body, "bot_uid") || pictureBotUid);
    // `tasksOf` looks for this id; without the item the run would go on but never be listed.
    const question = { item_id: `${taskUid}-prompt`, item_type: "question", parent_item_id: "_root_" };
    conversation.add({ ...question, data: { type: "text", content: words } });
    return envelope({ uid: taskUid, expected_time: run.seconds });
  },

  "GET /artist_bot/loop_task_status": (call) => statusOf(call, call.query.get("task_uid") ?? ""),

  "GET /artist_bot/list_items": (call) => {
    // Newest first. The filters made a new array, so reversing it in place leaves the table alone.
    const tasks = tasksOf(call).reverse();
    return envelope({
      items: tasks.map((task) => taskRecord(call, task)),
      total: tasks.length,
      hast_next: false,
    });
  },
};
