import { countRefusals } from "../../data/requests/countRefusals";
import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import type { FileAttachmentEntity } from "../../data/tables/appTables";
import type { Account } from "../../foundation/account";
import { logError, logInfo, logWarning } from "../../foundation/log/logger";
import { type LongId, longIdOf } from "../../foundation/record";
import type { ApiFailure } from "../../foundation/requests/ApiResult";
import { isUnknown } from "../../foundation/requests/isUnknown";
import { isLost } from "../../foundation/requests/RequestError";
import { UploadModule } from "../../foundation/requests/uploadFile";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { ValueStream } from "../../platform/ValueStream";
import { createRun } from "./createRun";
import { findNewRun, unansweredRun } from "./findInHistory";
import type { GenerationRecord } from "./GenerationRecord";
import { type ImageGenerationTaskArgs, withUploadedPhotos } from "./generationArgs";
import { errorTypeForCode, type FailedGeneration, type ImageGenerationTaskStatus, statusOf } from "./generationStatus";
import { loopResult } from "./imageToolsRequests";

/** How long to wait between two questions about the run, in ms. */
const interval = 1000;
const uploadFailed = -235;
/** A run that fails with one of these codes is worth a warning, but no error report. */
const unreportedCodes = [30501, 30550, 30551];

export interface ImageGenerationTaskState {
  readonly args: ImageGenerationTaskArgs;
  readonly status: ImageGenerationTaskStatus;
  /** The service's number of the run. */
  readonly imageToolsId?: LongId | undefined;
  /** In seconds. */
  readonly expectedTime?: number | undefined;
  /** In milliseconds since the epoch. */
  readonly startedAt: number;
}

const tag = "ImageGenerationTask";

/**
 * One run of the service, from the user's photos to the result. Lost requests don't end it: the service goes on, and
 * the task asks again when the network is back.
 */
export class ImageGenerationTask {
  readonly taskId: string;
  readonly state: ValueStream<ImageGenerationTaskState>;
  readonly #lifetime: AbortSignal;

  /** The task ends with the account, and then tells nothing more. */
  constructor(taskId: string, state: ImageGenerationTaskState, { lifetime }: Account) {
    this.taskId = taskId;
    this.state = new ValueStream(state);
    this.#lifetime = lifetime;
  }

  /** Has the service begin. Resolves at the run's end. */
  async start(): Promise<void> {
    logInfo(tag, `start task: ${this.taskId}`);
    this.#show({ status: { kind: "started" }, startedAt: Date.now() });
    try {
      const { fileAttachments } = services;
      const upload = (photo: FileAttachmentEntity) => fileAttachments.upload(photo, UploadModule.imageTools);
      this.#show({ args: await withUploadedPhotos(this.state.value.args, upload) });
    } catch (error) {
      logError(tag, `[${this.taskId}] upload image attachment failed`, error);
      const message = text("uploadFailed");
      this.#show({ status: { kind: "failed", errorType: "networkError", code: uploadFailed, message } });
      return;
    }
    const unanswered = unansweredRun(this.taskId);
    unanswered.set(true);
    const hasBegun = await this.#begin();
    unanswered.set(false);
    if (!hasBegun) return;
    logInfo(tag, `[${this.taskId}] start task success: ${this.state.value.imageToolsId}`);
    await this.follow();
  }

  /** Returns whether the service works on the run. */
  async #begin(): Promise<boolean> {
    const wasOnline = services.connectionManager.refreshConnectivity() === "connected";
    const reply = await createRun(this.taskId, this.state.value.args);
    if (reply.error === undefined) {
      this.#show({ status: { kind: "processing" }, ...reply.data });
      return true;
    }
    // Perhaps only the answer was lost.
    const found = isLost(reply.error) && wasOnline && (await findNewRun(this.taskId, this.#lifetime));
    if (found) this.#show({ status: { kind: "processing" }, imageToolsId: longIdOf(found.id) });
    else this.#fail(reply);
    return Boolean(found);
  }

  /** Asks until the run has ended. */
  async follow(): Promise<void> {
    const { imageToolsId = -1 } = this.state.value;
    const isRefused = countRefusals();
    while (this.state.value.status.kind === "processing" && !this.#lifetime.aborted) {
      await untilNextQuestion(interval, this.#lifetime);
      if (this.#lifetime.aborted) return;
      const reply = await loopResult({ imageToolsId });
      if (reply.error === undefined) this.#take(reply.data!.record);
      else if (isRefused(reply.error)) {
        const isGone = isUnknown(reply); // another device has deleted it
        if (isGone) services.imageGenerationTaskManager.hideRun(String(imageToolsId));
        this.#fail(reply, isGone ? "serviceError" : "networkError");
      }
    }
    logInfo(tag, `[${this.taskId}] poll task status completed, status: ${this.state.value.status.kind}`);
  }

  /** Takes over what the service has of a run that was given up here. It may have gone on there. */
  catchUp(record: GenerationRecord): void {
    const status = statusOf(record);
    if (this.state.value.status.kind !== "failed" || status.kind === "failed") return;
    this.#show({ status, imageToolsId: longIdOf(record.id) });
    void this.follow();
  }

  #take(record: GenerationRecord): void {
    const status = statusOf(record);
    if (status.kind === "failed") this.#end(status);
    else if (status.kind === "completed") this.#show({ status });
  }

  #fail({ code, msg, error }: ApiFailure, errorType = isLost(error) ? "networkError" : errorTypeForCode(code)): void {
    this.#end({ kind: "failed", errorType, code, message: msg }, error);
  }

  #end(status: FailedGeneration, error?: unknown): void {
    const { code, message } = status;
    const log = unreportedCodes.includes(code) ? logWarning : logError;
    log(tag, `[${this.taskId}] task failed: ${code}, ${message}`, error);
    this.#show({ status });
  }

  #show(changes: Partial<ImageGenerationTaskState>): void {
    if (!this.#lifetime.aborted) this.state.set({ ...this.state.value, ...changes });
  }
}
