/*
 * Holds the film that the preview shows and carries out the changes to it. The project either
 * comes with the route or is rebuilt from the conversation; both ways lead through `#open`, which
 * fills the player and then looks for an earlier animation. Changes go into the project, are kept
 * through `keepFilm` for the next reload, and reach the player and the page. Dialogs, drawing and
 * the service take time, so several methods check `disposed` after waiting.
 */
import { disposeWithAccount } from "../../../foundation/account";
import { logError, logInfo } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { text } from "../../../l10n/texts";
import { showConfirmDialog } from "../../../ui/overlay/showConfirmDialog";
import { showToast } from "../../../ui/overlay/showToast";
import { pages } from "../../../ui/pages/pages";
import type { ParametersOf } from "../../../ui/pages/routes";
import type { PageHandle } from "../../../ui/pages/StackEntry";
import type { FilmPlace } from "../routes";
import { FilmSelection } from "./FilmSelection";
import { ImageSequencePlayer } from "./ImageSequencePlayer";
import { keepFilm, readFilm } from "./keptFilm";
import { lackOf } from "./lackOf";
import { imageUidsOf, MakeItMoreLiveTask } from "./MakeItMoreLiveTask";
import { MakeItMoreVideoProject, stillOf } from "./MakeItMoreVideoProject";
import type { MusicTrack } from "./musicTracks";
import { projectFromMessages } from "./projectFromMessages";
import { type ChosenEnding, showEndingSheet } from "./showEndingSheet";
import { closeLiveProgress, showLiveIntro, showLiveProgress } from "./showLiveProgress";
import { showMusicList } from "./showMusicList";

/** How many pictures can be animated at once. */
const mostAnimated = 20;

/** The film as it will be, and what can still be changed about it. */
export class MakeItMorePreviewViewModel extends Notifier {
  readonly player = new ImageSequencePlayer();
  /**
   * Tells where the choices are kept. Unlike `project` it's there from the start and isn't
   * replaced after a reload.
   */
  readonly kept: FilmPlace;
  project: MakeItMoreVideoProject;
  /** Undefined once it has ended. */
  #liveTask: MakeItMoreLiveTask | undefined;
  /**
   * Only goes into the export event; the ending itself belongs to the project.
   */
  #endingType: ChosenEnding["type"] = "none";
  /**
   * True from a seek that interrupts playback until `endSeek`.
   */
  #resumesAfterSeek = false;
  /** The film or its ending is being put together. */
  busy = false;

  /** After a reload there is no `project`. */
  constructor({ conversationId, project }: ParametersOf<"/make_it_more/preview">, page: PageHandle) {
    super();
    this.kept = { conversationId };
    // The page reads the project at its first render, so an empty one fills the place until
    // `#openAgain` has the real one.
    this.project = project ?? new MakeItMoreVideoProject(conversationId);
    disposeWithAccount(this);
    if (!project) void this.#openAgain(page);
    else {
      // The player needs its music and clips before it's told to play; `#open` sets both without
      // waiting.
      this.#open(project);
      void this.player.play();
    }
  }

  seek(position: number): void {
    // A drag calls this many times. With `||=` a film that was playing at the first call counts as
    // such, even if the player has stopped by the next one.
    this.#resumesAfterSeek ||= this.player.isPlaying;
    this.player.seekTo(position);
  }

  endSeek(): void {
    logInfo(
      "MakeItMorePreviewViewModel",
      `on seek end: ${this.player.position}, resume play: ${this.#resumesAfterSeek}`,
    );
    if (this.#resumesAfterSeek) void this.player.play();
    // Otherwise a later seek in a paused film would make it play.
    this.#resumesAfterSeek = false;
  }

  async openMusicList(): Promise<void> {
    if (this.busy) return;
    const former = this.project.track;
    this.player.pause();
    services.eventTracker.reportEvent("mim_preview_music_list_click");
    this.selectAudio(former); // the list begins to play it, which counts as a choice
    await showMusicList(this);
    // With the same track the film stays paused where it was. A new one plays from the beginning.
    if (this.disposed || this.project.track === former) return;
    this.player.seekTo(0);
    void this.player.play();
  }

  selectAudio(track: MusicTrack): void {
    logInfo("MakeItMorePreviewViewModel", `select audio: ${track.source}`);
    services.eventTracker.reportEvent("mim_music_click");
    // The event above counts each choice, also of the current track. Only a different one is kept
    // and loaded.
    if (track === this.project.track) return;
    this.project.track = track;
    void keepFilm(this.kept.conversationId, { track: track.title });
    this.player.setAudioSource(track.source);
    this.notifyListenersSafely();
  }

  async openEndingSheet(): Promise<void> {
    if (this.busy) return;
    this.player.pause();
    services.eventTracker.reportEvent("mim_preview_ending_click");
    // A removal goes straight to `#applyEnding`, without the event for an applied ending.
    const remove = () => void this.#applyEnding({ ending: undefined, type: "none" });
    const chosen = await showEndingSheet(this.project.ending, remove);
    if (!chosen || this.disposed) return;
    services.eventTracker.reportEvent("mim_ending_apply_click", { ending_type: chosen.type });
    await this.#applyEnding(chosen);
  }

  /** Animates the pictures, or removes the animation. */
  async toggleAnimation(): Promise<void> {
    this.player.pause();
    if (!this.project.isAnimated) {
      services.eventTracker.reportEvent("mim_preview_animation_click");
      if ((await showLiveIntro()) && !this.disposed) this.#generateAnimation();
      return;
    }
    const isSure = await showConfirmDialog({
      title: text("animationRemoveConfirm"),
      content: text("cannotBeUndone"),
      confirmText: text("remove"),
    });
    if (!isSure || this.disposed) return;
    // Without this, `#moveAgain` would bring the animation back after the next reload.
    void keepFilm(this.kept.conversationId, { isAnimated: false });
    this.project.setClips(this.project.clips.map(stillOf));
    this.#showClips();
  }

  startExport(): void {
    if (this.busy) return;
    const { clips, duration, isAnimated } = this.project;
    this.player.pause();
    // The duration is in ms and is reported in seconds, with at least one decimal: 12000 becomes
    // "12.0", 12500 becomes "12.5".
    services.eventTracker.reportEvent("mim_preview_export_click", {
      message_count: String(clips.length),
      ending_type: this.#endingType,
      video_duration: duration % 1000 ? `${duration / 1000}` : (duration / 1000).toFixed(1),
      animated: String(isAnimated),
    });
    void pages.push("/make_it_more/generating", { project: this.project });
  }

  override dispose(): void {
    if (this.disposed) return;
    super.dispose();
    this.player.dispose();
    // Leaves the task instead of cancelling it. The service goes on, no final state is announced,
    // and `isAnimated` stays kept, so the next visit can pick up the clips.
    this.#liveTask?.leave();
    closeLiveProgress();
  }

  #open(project: MakeItMoreVideoProject): void {
    this.project = project;
    this.player.setAudioSource(project.track.source);
    this.#showClips();
    // Isn't awaited: the film can already be watched with its still pictures while the clips are
    // being looked for.
    void this.#moveAgain();
  }

  /** Puts the film together again after a reload. It plays after a tap, since without one there would be no music. */
  async #openAgain(page: PageHandle): Promise<void> {
    const { conversationId } = this.kept;
    const selection = new FilmSelection(conversationId);
    this.#setBusy(true);
    try {
      // The choice of pictures can be read only after it has loaded.
      await selection.loaded;
      const project = await projectFromMessages(conversationId, selection.chosen);
      if (!this.disposed) this.#open(project);
    } catch (error) {
      logError("MakeItMorePreviewViewModel", "the film could not be opened again", error);
      if (!this.disposed) showToast(text(lackOf(error) ?? "generationFailed"), { type: "error" });
      page.close();
    }
    // Reached after a failure too, since the `catch` above doesn't throw again.
    selection.dispose();
    this.#setBusy(false);
  }

  /** Animates the pictures again if they were before, or waits for the clips that the service is still making. */
  async #moveAgain(): Promise<void> {
    const { isAnimated } = await readFilm(this.kept.conversationId);
    if (isAnimated && !this.disposed) this.#animate(false);
  }

  async #applyEnding({ ending, type }: ChosenEnding): Promise<void> {
    this.#setBusy(true);
    try {
      await this.project.setEnding(ending);
      // Comes after the drawing, so an ending that couldn't be drawn isn't kept. No ending is kept
      // as an empty list.
      void keepFilm(this.kept.conversationId, { ending: ending ?? [] });
      this.#endingType = type;
      this.#showClips();
      if (ending && !this.disposed) showToast(text("endingAdded"), { type: "success" });
    } catch (error) {
      logError("MakeItMorePreviewViewModel", "the ending could not be drawn", error);
      if (!this.disposed) showToast(text(lackOf(error) ?? "unknownErrorTryAgain"), { type: "error" });
    }
    this.#setBusy(false);
    // After a removal the film stays paused, as it has been since the sheet opened.
    if (ending) void this.player.play();
  }

  #generateAnimation(): void {
    services.eventTracker.reportEvent("mim_preview_animation_generate_click");
    const count = imageUidsOf(this.project).length;
    if (count > mostAnimated) showToast(text("maximumImageCount"), { type: "error" });
    // 21 pictures end here with the message above, 0 without a word, and 20 still go through.
    if (count === 0 || count > mostAnimated) return;
    // Kept before the task begins, so that a reload in the middle of it leads `#moveAgain` to the
    // same clips.
    void keepFilm(this.kept.conversationId, { isAnimated: true });
    this.#animate(true);
  }

  /** Without `mayBegin` the service makes no new clips. */
  #animate(mayBegin: boolean): void {
    if (this.#liveTask) return;
    const task = new MakeItMoreLiveTask(this.project);
    this.#liveTask = task;
    let isShown = false;
    // "queued" means that the service is involved. If the device already has all clips, that state
    // never comes, and the film changes without a progress display or a success message.
    task.state.subscribe(({ kind }) => {
      if (!isShown && kind === "queued") showLiveProgress(task);
      isShown ||= kind === "queued";
      if (kind !== "done" && kind !== "failed" && kind !== "cancelled") return;
      this.#liveTask = undefined;
      closeLiveProgress();
      if (kind === "failed") showToast(text("animationFailed"), { type: "error" });
      // The film keeps its present clips, and the next reload doesn't try to animate it again.
      if (kind !== "done") return void keepFilm(this.kept.conversationId, { isAnimated: false });
      if (isShown) {
        services.eventTracker.reportEvent("mim_preview_animation_generate_success");
        showToast(text("animationGenerated"), { type: "success" });
      }
      // Read before `#showClips`, since a new sequence may change it. An animation that the user
      // has just asked for plays in any case; one restored after a reload only goes on if the film
      // was playing.
      const { isPlaying } = this.player;
      this.#showClips();
      if (mayBegin || isPlaying) void this.player.play();
    });
    void task.startLiveTask(mayBegin);
  }

  #showClips(): void {
    if (this.disposed) return;
    // The project must be up to date by now: the player takes its clips from it, and the notice
    // below has the page read it again.
    this.player.updateSequence(this.project.clips);
    this.notifyListenersSafely();
  }

  #setBusy(busy: boolean): void {
    this.busy = busy;
    this.notifyListenersSafely();
  }
}
