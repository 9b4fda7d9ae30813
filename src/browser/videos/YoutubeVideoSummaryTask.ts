import { md5 } from "js-md5";
import { ChatStreamItem } from "../../chat/replies/ChatStreamItem";
import { newTask } from "../../chat/replies/newTask";
import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { loggedBody } from "../../foundation/log/loggedBody";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { isLost } from "../../foundation/requests/RequestError";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { isSummaryWritten, type SummaryTaskState, summaryIdle } from "./SummaryTaskState";
import { EmbeddingReplyResultCacheCmdType, GenerateCmdTaskType, SegmentationResultDataStatus } from "./summaryKinds";
import type { YoutubeVideoInfo } from "./YoutubeVideoInfo";
import { generateWithoutSubtitle, getExistResult, loopSegmentationResult } from "./youtubeSummaryCalls";

const tag = "YoutubeVideoSummaryTask";
const pollPause = 2000;
/** The service never says that it has forgotten a task, in ms. */
const longestRun = 10 * 60_000;
/** Between two words of a summary, in ms. */
const longestSilence = 60_000;

/** The summary of one video: first in words, then with what one can see where. Disposing it ends all of it for good. */
export class YoutubeVideoSummaryTask extends Notifier {
  readonly video: YoutubeVideoInfo;
  state: SummaryTaskState = summaryIdle;
  #stream: ChatStream<ChatStreamItem> | undefined;

  constructor(video: YoutubeVideoInfo) {
    super();
    this.video = video;
  }

  /** Without words the service has to look at the pictures, which takes long. */
  get hasSubtitles(): boolean {
    return this.#subtitles.length > 0;
  }

  /** Begins, or begins anew after a failure. */
  start(): void {
    logInfo(tag, `start youtube summary, video: ${loggedBody(this.video.videoId)}, current state: ${this.state.kind}`);
    if (this.state.kind === "idle" || this.state.kind === "failed") void this.#run();
  }

  /** The service notes that a conversation is about this summary. */
  bindConversation(conversationId: string): void {
    void this.#askForStored(conversationId);
  }

  override dispose(): void {
    super.dispose();
    this.#stream?.cancel();
  }

  get #subtitles() {
    return this.video.transcript?.list ?? [];
  }

  /** By it the service knows the content again. */
  get #contentHash(): string {
    const { state } = this;
    const isRead = this.hasSubtitles || state.kind !== "succeeded";
    const parts = isRead ? this.#subtitles : state.highlights.map(({ title, ...times }) => ({ ...times, text: title }));
    return md5(JSON.stringify(parts.map(({ start, dur, text }) => ({ start, dur, text }))));
  }

  async #run(): Promise<void> {
    const startedAtMs = Date.now();
    // What a broken run has left stays until there is something newer, and a whole summary until there is another one.
    this.#show({ kind: "generating", text: this.#text, summaryFinished: isSummaryWritten(this.state), startedAtMs });
    const { data: stored } = await this.#askForStored("");
    if (this.disposed) return;
    if (stored?.segmentationInfo?.length) {
      logInfo(tag, "summary cache found");
      this.#show({ kind: "succeeded", text: stored.summary, highlights: stored.segmentationInfo });
      return;
    }
    logInfo(tag, "summary cache missed");
    const { videoId: video_id, title } = this.video;
    const request = {
      ...newTask(GenerateCmdTaskType[this.hasSubtitles ? "youtubeSummarize" : "youtubeSummarizeNoSubtitle"]),
      data: { video_id, subtitles_info: { title, subtitles: this.#subtitles } },
    };
    const isUnderWay = await (this.hasSubtitles ? this.#readSummary(request, startedAtMs) : this.#askToWatch(request));
    if (isUnderWay) await this.#pollHighlights(request.task_uid, startedAtMs);
    else this.#fail();
  }

  #askForStored(conversationId: string) {
    const [contentHash, extId] = [this.#contentHash, this.video.videoId];
    return getExistResult({
      type: EmbeddingReplyResultCacheCmdType.youtubeSummarize,
      contentHash,
      extId,
      conversationId,
    });
  }

  /** Has the service look at the pictures. Returns whether it may do so: perhaps only its answer was lost. */
  async #askToWatch(request: Parameters<typeof generateWithoutSubtitle>[0]): Promise<boolean> {
    const wasOnline = services.connectionManager.refreshConnectivity() === "connected";
    const reply = await generateWithoutSubtitle(request);
    return !commonHandleRespError(reply, false) || (wasOnline && isLost(reply.error));
  }

  /** Returns whether the summary is complete. */
  async #readSummary(request: object, startedAtMs: number): Promise<boolean> {
    logInfo(tag, `start summary video: ${loggedBody(this.video.videoId)} with subtitle`);
    const path = "/youtube_summarize/generate";
    const stream = services.streamingApiClient.streamRequest(path, request, ChatStreamItem.read, { longestSilence });
    this.#stream = stream;
    const wasWritten = isSummaryWritten(this.state);
    let text = "";
    for await (const { item, error } of stream) {
      if (!item || item.error) {
        logWarning(tag, "summarize subtitle receive error", error ?? item?.error?.msg);
        stream.cancel();
        return false;
      }
      text += item.text;
      const summaryFinished = item.finished === true;
      if (summaryFinished || !wasWritten) this.#show({ kind: "generating", text, summaryFinished, startedAtMs });
      if (summaryFinished) return true;
    }
    return false;
  }

  async #pollHighlights(taskUid: string, startedAtMs: number): Promise<void> {
    const { videoId } = this.video;
    logInfo(tag, "start polling highlights");
    while (!this.disposed) {
      const reply = await loopSegmentationResult({ videoId, taskUid });
      // What got lost on the way says nothing about the task.
      if (commonHandleRespError(reply, false) && !isLost(reply.error)) break;
      const { status, items = [], summaryResult } = reply.data ?? {};
      if (status === SegmentationResultDataStatus.done) {
        this.#show({ kind: "succeeded", text: summaryResult || this.#text, highlights: items });
        void this.#askForStored(""); // the service wants to be asked once more when all is there
        return;
      }
      if (status === SegmentationResultDataStatus.failed || status === SegmentationResultDataStatus.notFound) break;
      if (Date.now() > startedAtMs + longestRun) break; // behind the question: the app may have slept for long
      await untilNextQuestion(pollPause, this.lifetime);
    }
    this.#fail();
  }

  get #text(): string {
    return this.state.kind === "idle" ? "" : this.state.text;
  }

  /** What was written so far stays. */
  #fail(): void {
    const summaryFinished = this.state.kind === "generating" && this.state.summaryFinished;
    this.#show({ kind: "failed", text: this.#text, summaryFinished });
  }

  #show(state: SummaryTaskState): void {
    if (this.disposed) return;
    this.state = state;
    this.notifyListenersSafely();
  }
}
