/*
 * Runs the summary of the video on the browser's page and turns its progress into what the pill
 * and the sheet show. A run goes through summarize, which loadStopped also calls for the video the
 * page was opened for: it reads the video from the page, gives it to a task, and from then on
 * copies the states that the task tells. An address with another video, or a video that is too
 * long, leads to cancel, which drops the task and goes back to idle. Changes reach the views
 * through the notifier.
 */
import { AppBotUid } from "../../foundation/enumerations";
import { loggedBody } from "../../foundation/log/loggedBody";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import type { BrowserPageComponent } from "../page/BrowserPageComponent";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { loadForTap } from "../page/loadForTap";
import { untilRead } from "../page/untilRead";
import { hasSummaryContent, type SummaryTaskState, summaryIdle } from "./SummaryTaskState";
import { VideoSummary } from "./VideoSummary";
import { youtubeVideoId } from "./videoAddresses";
import { YoutubeVideoInfo } from "./YoutubeVideoInfo";
import { YoutubeVideoSummaryTask } from "./YoutubeVideoSummaryTask";

const tag = "YoutubeSummaryViewModel";
/** In seconds. */
const youtubeSummaryLengthLimit = 7200;

export type PillStatus = "hidden" | "loading" | "success" | "failure";

/** Summarises the video that the browser's page shows. It ends with the video. */
export class YoutubeSummaryViewModel extends Notifier implements BrowserPageComponent {
  readonly views = { overPage: VideoSummary };
  /**
   * Set by summarize while the page is read, and copied from the task once there is one.
   */
  state: SummaryTaskState = summaryIdle;
  isSheetOpen = false;
  /** The lower edge of the player in the page, in px. */
  playerBottom: number | undefined;
  readonly #browser: BrowserViewModel;
  /**
   * Only the wish: pillStatus keeps the pill hidden as long as the state is idle.
   */
  #isPillWanted = false;
  #task: YoutubeVideoSummaryTask | undefined;
  /** The video that the state is about. */
  #videoId: string | undefined;
  /** The one whose summary the page was opened for. */
  #wantedId: string | undefined;

  constructor(browser: BrowserViewModel) {
    super();
    this.#browser = browser;
    this.#wantedId = browser.args.videoId;
  }

  /**
   * A failed run whose summary was finished lacks only its highlights, so it doesn't count as a
   * failure here and goes on to the test for content.
   */
  get pillStatus(): PillStatus {
    const { state } = this;
    if (!this.#isPillWanted || state.kind === "idle") return "hidden";
    if (state.kind === "failed" && !state.summaryFinished) return "failure";
    return hasSummaryContent(state) ? "success" : "loading";
  }

  /** A video with words is summarised far sooner. */
  get hasSubtitles(): boolean {
    return this.#task?.hasSubtitles ?? true;
  }

  /**
   * Ids are compared and not addresses, so another start time in the address of the same video
   * leaves its summary alone.
   */
  uriChanged(_from: string, to: string): void {
    if (this.#videoId && youtubeVideoId(to) !== this.#videoId) this.cancel();
  }

  /**
   * The wish is cleared before summarizing, so loading the same video again doesn't start it a
   * second time. A run that has already begun is left as it is.
   */
  loadStopped(address: string): void {
    if (!this.#wantedId || youtubeVideoId(address) !== this.#wantedId) return;
    this.#wantedId = undefined;
    if (!this.#videoId) void this.summarize();
  }

  /** Has the video summarised unless it is or was, and shows what there is. */
  async summarize(): Promise<void> {
    const videoId = youtubeVideoId(this.#browser.address);
    if (!videoId) return;
    if (hasSummaryContent(this.state)) this.#openSheet();
    else if (!this.isSheetOpen) this.#showPill(true);
    // While the page is being read the state is "generating" though there is no task yet, so a
    // second call ends here and can't make a second task.
    if (this.state.kind === "generating" || this.state.kind === "succeeded") return;
    if (!this.#task) {
      this.#videoId = videoId;
      this.#show({ kind: "generating", text: "", summaryFinished: false, startedAtMs: Date.now() });
      // The object itself marks this run: cancel puts summaryIdle in its place and a later run a
      // new object, so the comparison after the wait notices even a new run for the same video.
      const { state } = this;
      const video = await this.#readPage(videoId);
      if (this.state !== state || this.disposed) return; // another video is there, or none
      if (!video) {
        logWarning(tag, `page changed, or unable to get video info, current url: ${loggedBody(this.#browser.address)}`);
        // No task is kept, so the next call reads the page again; a task that failed is kept and
        // merely started again.
        return this.#show({ kind: "failed", text: "", summaryFinished: false });
      }
      // Checked before there is a task, so the service isn't asked for anything. Exactly 7200
      // seconds still pass.
      if (video.lengthSeconds > youtubeSummaryLengthLimit) return this.#refuse(video);
      this.playerBottom = video.boxRect?.bottom;
      const task = new YoutubeVideoSummaryTask(video);
      // Subscribed before the start, because the task shows its first state within start itself.
      task.subscribe(() => this.#show(task.state));
      this.#task = task;
    }
    this.#task.start();
  }

  /**
   * The task is disposed of first, after which it shows no more states and can't overwrite the
   * idle one. Clearing the video's id lets the next run belong to any video.
   */
  cancel(): void {
    logInfo(tag, "cancel current summary task");
    this.#task?.dispose();
    this.#task = undefined;
    this.#videoId = undefined;
    this.#isPillWanted = false;
    this.isSheetOpen = false;
    this.#show(summaryIdle);
  }

  hidePill(): void {
    this.#showPill(false);
  }

  #openSheet(): void {
    this.#browser.reporter.report("browser_youtube_summary_show", { tab: "summary" });
    logInfo(tag, "show youtube summary ui");
    this.isSheetOpen = true;
    this.#showPill(false);
  }

  closeSheet(): void {
    this.isSheetOpen = false;
    this.notifyListenersSafely();
  }

  seek(seconds: number): void {
    this.#browser.reporter.report("browser_youtube_summary_highlights_seek_click");
    this.#browser.frame
      ?.callPageMethod("setYoutubeVideoTime", [seconds])
      .catch((error) => logWarning(tag, "the player can't be reached", error));
  }

  /**
   * Needs a summary with its highlights; before that the tap is reported and answered with a
   * toast. State and task are taken before the wait, so the handoff holds what was there at the
   * tap.
   */
  async continueInChat(): Promise<void> {
    const { state } = this;
    const task = this.#task;
    const isReady = state.kind === "succeeded";
    this.#browser.reporter.report("browser_youtube_summary_continue_in_chat", { button_enabled: String(isReady) });
    if (!isReady || !task) return showToast(text("summarizingTryLater"), { type: "error" });
    const loaded = await loadForTap(import("../../chat/replies/page/continueSummaryInChat"));
    if (!loaded || this.disposed) return;
    this.closeSheet();
    const { conversationRepository, temporaryChat } = services;
    const conversation = conversationRepository.createNewConversationEntity(AppBotUid.persona, temporaryChat.isOn);
    // An incognito conversation isn't made known to the service.
    if (!conversation.isIncognito) task.bindConversation(conversation.id);
    const { title, link: url } = task.video;
    const handoff = { kind: "videoSummary", title, url, summary: state.text, highlights: state.highlights };
    await loaded.continueSummaryInChat(handoff, conversation);
  }

  override dispose(): void {
    this.#task?.dispose();
    super.dispose();
  }

  #showPill(isWanted: boolean): void {
    logInfo(tag, `${isWanted ? "show" : "hide"} youtube summary progress ui`);
    this.#isPillWanted = isWanted;
    this.notifyListenersSafely();
  }

  #refuse({ lengthSeconds }: YoutubeVideoInfo): void {
    logInfo(tag, `video length: ${lengthSeconds} exceed limit: ${youtubeSummaryLengthLimit}`);
    showToast(text("videoTooLong"), { type: "error" });
    this.cancel();
  }

  /**
   * Gives undefined for whatever goes wrong: no frame, a failed call, an unreadable answer, or a
   * page that has meanwhile moved on to another video. The caller turns that into a failed state.
   */
  async #readPage(videoId: string): Promise<YoutubeVideoInfo | undefined> {
    try {
      await untilRead(this.#browser);
      const answer = await this.#browser.frame!.callPageMethod("getYoutubeVideoInfo", []);
      const video = YoutubeVideoInfo.read(JSON.parse(answer));
      return video.videoId === videoId ? video : undefined;
    } catch (error) {
      logWarning("TsWebViewController", "getYoutubeVideoInfo failed", error);
      return undefined;
    }
  }

  #show(state: SummaryTaskState): void {
    this.state = state;
    this.notifyListenersSafely();
  }
}
