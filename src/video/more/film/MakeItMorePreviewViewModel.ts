import { currentAccount } from "../../../foundation/account";
import { logError } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { text } from "../../../l10n/texts";
import { showConfirmDialog } from "../../../ui/overlay/showConfirmDialog";
import { showToast } from "../../../ui/overlay/showToast";
import { pages } from "../../../ui/pages/pages";
import { ImageSequencePlayer } from "./ImageSequencePlayer";
import { lackOf } from "./lackOf";
import { imageUidsOf, MakeItMoreLiveTask } from "./MakeItMoreLiveTask";
import { isVideo, type MakeItMoreVideoProject } from "./MakeItMoreVideoProject";
import type { MusicTrack } from "./musicTracks";
import { type ChosenEnding, showEndingSheet } from "./showEndingSheet";
import { closeLiveProgress, showLiveIntro, showLiveProgress } from "./showLiveProgress";
import { showMusicList } from "./showMusicList";

/** So many pictures can be moved at once. */
const mostAnimated = 20;

/** The film as it will be, and what can still be changed about it. */
export class MakeItMorePreviewViewModel extends Notifier {
  readonly player = new ImageSequencePlayer();
  readonly project: MakeItMoreVideoProject;
  #liveTask: MakeItMoreLiveTask | undefined;
  #endingType: ChosenEnding["type"] = "none";
  #resumesAfterSeek = false;
  /** An ending is being drawn. */
  busy = false;

  constructor(project: MakeItMoreVideoProject) {
    super();
    this.project = project;
    this.player.setAudioSource(project.track.source);
    this.player.updateSequence(project.clips);
    currentAccount.value.lifetime.addEventListener("abort", () => this.dispose(), { signal: this.lifetime });
    void this.player.play();
  }

  seek(position: number): void {
    this.#resumesAfterSeek ||= this.player.isPlaying;
    this.player.seekTo(position);
  }

  endSeek(): void {
    if (this.#resumesAfterSeek) void this.player.play();
    this.#resumesAfterSeek = false;
  }

  async openMusicList(): Promise<void> {
    if (this.busy) return;
    const former = this.project.track;
    this.player.pause();
    services.eventTracker.reportEvent("mim_preview_music_list_click");
    await showMusicList(this);
    if (this.disposed || this.project.track === former) return;
    this.player.seekTo(0);
    void this.player.play();
  }

  selectAudio(track: MusicTrack): void {
    services.eventTracker.reportEvent("mim_music_click");
    if (track === this.project.track) return;
    this.project.track = track;
    this.player.setAudioSource(track.source);
    this.notifyListenersSafely();
  }

  async openEndingSheet(): Promise<void> {
    if (this.busy) return;
    this.player.pause();
    services.eventTracker.reportEvent("mim_preview_ending_click");
    const chosen = await showEndingSheet(this.project.ending);
    if (!chosen || this.disposed) return;
    services.eventTracker.reportEvent("mim_ending_apply_click", { ending_type: chosen.type });
    await this.#applyEnding(chosen);
  }

  /** Moves the pictures, or has them stand still again. */
  async toggleAnimation(): Promise<void> {
    this.player.pause();
    if (!this.project.isAnimated) {
      services.eventTracker.reportEvent("mim_preview_animation_click");
      if ((await showLiveIntro()) && !this.disposed) this.#generateAnimation();
      return;
    }
    const isSure = await showConfirmDialog({ title: text("animationRemoveConfirm"), confirmText: text("remove") });
    if (!isSure || this.disposed) return;
    this.project.setClips(this.project.clips.map((clip) => (isVideo(clip) ? clip.stillImage : clip)));
    this.#showClips();
  }

  startExport(): void {
    if (this.busy) return;
    const { clips, duration, isAnimated } = this.project;
    this.player.pause();
    services.eventTracker.reportEvent("mim_preview_export_click", {
      message_count: String(clips.length),
      ending_type: this.#endingType,
      video_duration: (duration / 1000).toFixed(duration % 1000 ? 3 : 1),
      animated: String(isAnimated),
    });
    void pages.push("/make_it_more/generating", { project: this.project });
  }

  override dispose(): void {
    if (this.disposed) return;
    super.dispose();
    this.player.dispose();
    this.#liveTask?.cancelLiveTask();
    closeLiveProgress();
  }

  async #applyEnding({ ending, type }: ChosenEnding): Promise<void> {
    this.#setBusy(true);
    try {
      await this.project.setEnding(ending);
      this.#endingType = type;
      this.#showClips();
      if (ending && !this.disposed) showToast(text("endingAdded"), { type: "success" });
    } catch (error) {
      logError("MakeItMorePreviewViewModel", "the ending could not be drawn", error);
      if (!this.disposed) showToast(text(lackOf(error) ?? "unknownErrorTryAgain"), { type: "error" });
    }
    this.#setBusy(false);
    if (ending) void this.player.play();
  }

  #generateAnimation(): void {
    services.eventTracker.reportEvent("mim_preview_animation_generate_click");
    const count = imageUidsOf(this.project).length;
    if (count > mostAnimated) showToast(text("maximumImageCount"), { type: "error" });
    if (count === 0 || count > mostAnimated) return;
    const task = new MakeItMoreLiveTask(this.project);
    this.#liveTask = task;
    task.state.subscribe((state) => {
      if (state.kind === "done" || state.kind === "failed" || state.kind === "cancelled") closeLiveProgress();
      if (this.disposed) return;
      if (state.kind === "failed") showToast(text("animationFailed"), { type: "error" });
      if (state.kind !== "done") return;
      services.eventTracker.reportEvent("mim_preview_animation_generate_success");
      showToast(text("animationGenerated"), { type: "success" });
      this.#showClips();
      void this.player.play();
    });
    showLiveProgress(task);
    void task.startLiveTask();
  }

  #showClips(): void {
    if (this.disposed) return;
    this.player.updateSequence(this.project.clips);
    this.notifyListenersSafely();
  }

  #setBusy(busy: boolean): void {
    this.busy = busy;
    this.notifyListenersSafely();
  }
}
