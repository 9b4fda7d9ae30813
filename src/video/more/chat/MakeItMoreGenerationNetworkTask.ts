import { type MessageError, OwnErrorCode, stopError } from "../../../data/records/MessageError";
import { countRefusals } from "../../../data/requests/countRefusals";
import { untilNextQuestion } from "../../../data/requests/untilNextQuestion";
import { logInfo } from "../../../foundation/log/logger";
import { ApiCodeException } from "../../../foundation/requests/ApiClient";
import type { ApiFailure } from "../../../foundation/requests/ApiResult";
import { isLost } from "../../../foundation/requests/RequestError";
import { services } from "../../../foundation/services";
import { readSetting } from "../../../foundation/storage/readSetting";
import { localeOfLanguage } from "../../../l10n/responseLanguages";
import { networkErrorText, text } from "../../../l10n/texts";
import {
  cancelGenImageTask,
  createGenImageTask,
  loopGenImageTask,
  type MakeItMoreMessage,
  type MakeItMoreTaskInfo,
  MakeItMoreTaskStatus,
} from "./makeItMoreCalls";

const tag = "MakeItMoreGenerationNetworkTask";
/** How long to wait between two questions about the picture, in ms. */
const interval = 2000;
/** How many times the app tries to send a step to the service. */
const attempts = 5;
/** A step that the service doesn't know after this many questions has never reached it. */
const patience = 5;

/** Why there is no picture. */
export class StepError extends Error {
  readonly reason: MessageError;

  constructor(reason: MessageError) {
    super(reason.msg);
    this.reason = reason;
  }
}

export interface StepToDo {
  /** The conversation so far. Its last message is the question. */
  readonly messages: readonly MakeItMoreMessage[];
  /** The example that was tapped, if it was one. */
  readonly exampleInput?: string | undefined;
  readonly onStepStatus: (status: string, detail: string) => void;
}

/** One step of a conversation: the service draws a stronger picture than the last one. */
export class MakeItMoreGenerationNetworkTask {
  readonly #sessionId: string;
  readonly #ending = new AbortController();
  readonly #info: MakeItMoreTaskInfo;
  #isAtService = false;
  #isCancelled = false;

  /** A `taskUid` names a step that the service has already. */
  constructor(sessionId: string, taskUid = `task:${crypto.randomUUID()}`) {
    this.#sessionId = sessionId;
    const language = localeOfLanguage(readSetting("currentRespondLanguage"));
    this.#info = { language, taskType: "gen_image", taskUid };
  }

  get uid(): string {
    return this.#info.taskUid;
  }

  /** Resolves with the picture, or fails with a `StepError`. */
  async sendGenImageMessage(step: StepToDo): Promise<MakeItMoreMessage> {
    try {
      await this.#create(step);
    } finally {
      if (this.#isCancelled) void this.#cancelAtService(); // the service may have the step, although it hasn't answered
    }
    return this.resume(step.onStepStatus);
  }

  /** Waits for a step that the service has, or is about to have: a reload may have come before its answer. */
  async resume(onStepStatus: StepToDo["onStepStatus"]): Promise<MakeItMoreMessage> {
    this.#isAtService = true;
    try {
      return await this.#follow(onStepStatus);
    } finally {
      this.#isAtService = false;
    }
  }

  /** Ends the step here and at the service. */
  cancel(): void {
    if (this.#ending.signal.aborted) return;
    this.#isCancelled = true;
    this.leave();
    if (this.#isAtService) this.#cancelAtService();
  }

  /** Stops asking. The service goes on, and `resume` finds what it has drawn. */
  leave(): void {
    this.#ending.abort();
  }

  /**
   * Sends the step to the service, and again after a lost request. Perhaps only the answer was lost, and the service
   * refuses a step that it has already, so it's first asked whether it knows the step.
   */
  async #create({ messages, exampleInput = "" }: StepToDo): Promise<void> {
    const { signal } = this.#ending;
    const wasOnline = services.connectionManager.refreshConnectivity() === "connected";
    let isNew = true;
    for (let attempt = 1; ; attempt++) {
      const signed = isNew && (await this.#sign());
      if (signed) {
        const data = { exampleInput, messages, sessionId: this.#sessionId, ...signed };
        const created = await createGenImageTask({ data, taskInfo: this.#info });
        if (created.error === undefined) return;
        if (!isLost(created.error)) throw failureOf(created);
      }
      if (!wasOnline || attempt === attempts) throw networkFailure();
      await untilNextQuestion(interval, signal);
      if (signal.aborted) throw new StepError(stopError());
      const known = await loopGenImageTask({ taskInfo: this.#info });
      if (known.data && known.data.status !== MakeItMoreTaskStatus.notFound) return;
      isNew = !isLost(known.error);
    }
  }

  async #follow(onStepStatus: StepToDo["onStepStatus"]): Promise<MakeItMoreMessage> {
    const isRefused = countRefusals();
    let unknown = 0;
    while (!this.#ending.signal.aborted) {
      const reply = await loopGenImageTask({ taskInfo: this.#info });
      if (reply.error === undefined) {
        const { status, statusDetail, result } = reply.data!;
        onStepStatus(status, statusDetail);
        if (status === MakeItMoreTaskStatus.success && result) {
          return { role: "assistant", taskId: this.#info.taskUid, ...result };
        }
        if (status === MakeItMoreTaskStatus.cancel) throw new StepError(stopError());
        const isComing = status === MakeItMoreTaskStatus.notFound && ++unknown < patience;
        if (!isComing && status !== MakeItMoreTaskStatus.pending && status !== MakeItMoreTaskStatus.running) {
          throw new StepError({ code: reply.code, msg: statusDetail || text("generateFailed") });
        }
      } else if (isRefused(reply.error)) throw failureOf(reply);
      await untilNextQuestion(interval, this.#ending.signal);
    }
    throw new StepError(stopError());
  }

  /** Has the host sign the step. Returns undefined when the host or the service couldn't be reached. */
  async #sign(): Promise<{ timestamp: number; signature: string } | undefined> {
    const response = await fetch("/step-signature", {
      method: "POST",
      headers: { "content-type": "application/json" },
      body: JSON.stringify({ taskUid: this.#info.taskUid }),
      signal: this.#ending.signal,
    }).catch(() => undefined);
    if (this.#ending.signal.aborted) throw new StepError(stopError());
    if (!response || response.status === 500) return undefined; // the host couldn't ask the service who the user is
    if (!response.ok) throw new StepError({ code: response.status, msg: text("serviceError") });
    return response.json();
  }

  async #cancelAtService(): Promise<void> {
    const { taskUid } = this.#info;
    logInfo(tag, `cancel task: ${this.#sessionId} ${taskUid}`);
    const { code, msg } = await cancelGenImageTask({ taskUid, sessionId: this.#sessionId });
    logInfo(tag, `cancel task resp: ${code} ${msg}`);
  }
}

const networkFailure = () => new StepError({ code: OwnErrorCode.streamFailed, msg: networkErrorText() });
/** Only what the service itself says is meant for its user. */
const failureOf = ({ code, msg, error }: ApiFailure) =>
  isLost(error)
    ? networkFailure()
    : new StepError({ code, msg: error instanceof ApiCodeException ? msg : text("serviceError") });
