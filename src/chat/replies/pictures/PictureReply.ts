/*
 * Asks for a drawing task if there is a prompt, then polls its status until the pictures are
 * there, the task has failed or somebody stops it. `start` runs `#ask` and then `#follow`, and
 * every ending goes through `#finish`, which fixes error and message and tells the notifier. A
 * reply without a prompt skips the request and polls a task that exists already. `isFinished` and
 * the abort signal are what `stop` and the polling loop share.
 */
import { CreateTaskCmdTaskType } from "../../../data/records/ArtistImageTask";
import type { ObjectMessageData } from "../../../data/records/MessageContent";
import { type MessageError, OwnErrorCode, stopError, streamError } from "../../../data/records/MessageError";
import { createGenerateImageTask, loopTaskStatus } from "../../../data/requests/artistTasks";
import { countRefusals } from "../../../data/requests/countRefusals";
import { untilNextQuestion } from "../../../data/requests/untilNextQuestion";
import { logError } from "../../../foundation/log/logger";
import { ApiCodeException } from "../../../foundation/requests/ApiClient";
import type { ApiFailure } from "../../../foundation/requests/ApiResult";
import { isLost } from "../../../foundation/requests/RequestError";
import { services } from "../../../foundation/services";
import type { OpenConversation } from "../../OpenConversation";
import type { ChatReply } from "../ChatReply";
import { ReplyPartNotifier } from "../ReplyPartNotifier";

/** In ms. */
const [firstPause, pause] = [3000, 2000];
/** A task that the service doesn't know after this many requests has never reached it. */
const patience = 5;

/** Only what the service itself says is meant for the user. */
const errorOf = ({ code, msg, error }: ApiFailure): MessageError =>
  error instanceof ApiCodeException ? { code, msg } : streamError();

/** Pictures that the bot draws for one wish. The service goes on while nobody asks, so a lost request ends nothing. */
export class PictureReply implements ChatReply {
  readonly #conversation: OpenConversation;
  readonly #part: ReplyPartNotifier<ObjectMessageData>;
  readonly #store = services.chatItemStore;
  /**
   * Aborted by `#finish`, so that a pause in `#follow` doesn't outlast the reply.
   */
  readonly #ending = new AbortController();
  /** Undefined when the service has the task already. */
  readonly #prompt: string | undefined;
  /** It is the task's id, too. */
  readonly replyId: string;
  isFinished = false;
  error: MessageError | undefined;

  constructor(conversation: OpenConversation, message: ObjectMessageData, taskUid: string, prompt?: string) {
    this.#conversation = conversation;
    this.#part = new ReplyPartNotifier(message);
    this.#prompt = prompt;
    this.replyId = taskUid;
  }

  async start(): Promise<void> {
    // No failure means that the task was accepted or may have been, and both are settled by
    // polling.
    const failure = this.#prompt === undefined ? undefined : await this.#ask(this.#prompt);
    if (failure) this.#finish(errorOf(failure));
    else await this.#follow();
  }

  stop(code?: number): void {
    this.#finish(stopError(code));
  }

  updateConversation(): void {
    // One time for both, so that the conversation and its bot's last message agree.
    const updatedAtMs = Date.now();
    this.#conversation.save({ updatedAtMs });
    void services.userBotsManager.updateBotLastMessage(this.#conversation.record.botUid, updatedAtMs);
    void this.#conversation.generateTitle();
  }

  async #ask(prompt: string): Promise<ApiFailure | undefined> {
    // Read before the request goes out: a lost answer leaves hope for the task only if the device
    // was online at that moment. Offline, the same error ends the reply.
    const wasOnline = services.connectionManager.refreshConnectivity() === "connected";
    const reply = await createGenerateImageTask({
      taskUid: this.replyId,
      taskType: CreateTaskCmdTaskType.artistBotTextToImg,
      botUid: this.#conversation.record.botUid,
      data: { prompt, param: { image_count: 4 } },
    });
    // Perhaps only the answer was lost.
    return reply.error === undefined || (wasOnline && isLost(reply.error)) ? undefined : (reply as ApiFailure);
  }

  async #follow(): Promise<void> {
    const isRefused = countRefusals();
    let unknown = 0;
    // The first wait is 3000 ms, each later one 2000 ms. A `continue` below also passes through
    // the pause before the next request.
    for (let wait = firstPause; !this.isFinished; wait = pause) {
      await untilNextQuestion(wait, this.#ending.signal);
      // `stop` may have come during the pause, and then no further request is due.
      if (this.isFinished) return;
      const reply = await loopTaskStatus({ taskUid: this.replyId });
      if (reply.error !== undefined) {
        // An error that doesn't count as a refusal just leads to the next round, with `unknown`
        // left as it was.
        if (isRefused(reply.error)) this.#finish(errorOf(reply as ApiFailure));
        continue;
      }
      const { object, status, msg } = reply.data!;
      // Counts answers of "not_found" in a row, and any other status sets it back to 0. Five in a
      // row from the start end the reply after pauses of 3000 + 4 × 2000 = 11000 ms, plus the time
      // of the requests.
      unknown = status === "not_found" ? unknown + 1 : 0;
      if (unknown === patience) this.#finish(streamError());
      // A new message object takes the pictures. If `stop` came while this request was under way,
      // `#finish` ignores them.
      if (status === "complete") this.#finish(undefined, { ...this.#part.message, object });
      if (status === "failed") {
        logError("photo", `generate failed ${msg}`);
        const { resultCode: code = OwnErrorCode.streamFailed, failedReason = "" } = object ?? {};
        // `||` rather than `??`, since an empty reason must give way to the service's `msg`, and
        // an empty one of those to the general words.
        this.#finish({ code, msg: failedReason || msg || streamError().msg });
      }
    }
  }

  #finish(error?: MessageError, message = this.#part.message): void {
    // The first ending wins: a stop after completion, or a late status after a stop, changes
    // nothing.
    if (this.isFinished) return;
    this.isFinished = true;
    this.error = error;
    // Error and message are in place before the notifier reports the end.
    this.#part.message = message;
    this.#part.finishReply(error);
    this.#ending.abort();
    // Rows that were on the screen before it went on don't follow it.
    if (this.#prompt === undefined)
      void this.#store.updateMessageByItemId(this.replyId, { content: this.#part.message });
  }
}
