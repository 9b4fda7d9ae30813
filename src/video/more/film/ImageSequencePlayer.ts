import { logInfo, logWarning } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { onNextFrame } from "../../../platform/frames";
import { inTime } from "../../../platform/inTime";
import { lifeCycle } from "../../../platform/lifeCycle";
import { takeSound } from "../../../platform/sound";
import type { Clip } from "./MakeItMoreVideoProject";
import { type FrameNode, SequenceTimeline } from "./SequenceTimeline";

const tag = "ImageSequencePlayer";
/** How far clip and music may be from the player's clock, in ms. */
const tolerance = 100;
/** How long the film waits for clip and music to begin, in ms. */
const patience = 1500;

/** Plays pictures and clips one after another, with music. All of them follow one clock. */
export class ImageSequencePlayer extends Notifier {
  readonly #audio = new Audio();
  /** The elements of the clip that is seen and of the next one. */
  readonly #videos = new Map<Clip, HTMLVideoElement>();
  #timeline = new SequenceTimeline([]);
  /** When a film played without a break would have begun, by `performance.now()`. Undefined until it plays. */
  #begunAt: number | undefined;
  #cancelFrame = () => {};
  #giveSoundBack = () => {};
  isPlaying = false;
  /** In ms. */
  position = 0;

  constructor() {
    super();
    this.#audio.loop = true;
    this.#audio.preload = "auto";
    this.onDispose(lifeCycle.state.subscribe((state) => state !== "resumed" && this.pause()));
  }

  get duration(): number {
    return this.#timeline.duration;
  }

  /** What is seen now, and what comes next and has to be ready. */
  get window(): readonly FrameNode[] {
    const index = this.#timeline.indexAt(this.position);
    return this.#timeline.nodes.slice(Math.max(0, index), index + 2);
  }

  /** Takes over the element in which the view shows a clip. Returns a function that gives it back. */
  attachVideo(clip: Clip, video: HTMLVideoElement): () => void {
    this.#videos.set(clip, video);
    const [shown] = this.window;
    if (shown?.clip === clip) this.#alignVideo(video, shown); // the film may be in the middle of the clip
    return () => {
      if (this.#videos.get(clip) === video) this.#videos.delete(clip);
    };
  }

  /** Replaces the clips. The film stops and goes back to its start. */
  updateSequence(clips: readonly Clip[]): void {
    this.pause();
    this.#timeline = new SequenceTimeline(clips);
    logInfo(tag, `update sequence: ${clips.length} clips, ${this.duration} ms`);
    this.position = 0;
    this.notifyListenersSafely();
  }

  setAudioSource(source: string): void {
    this.pause();
    this.#audio.src = source;
  }

  async play(): Promise<void> {
    if (this.isPlaying || this.disposed || this.duration === 0 || lifeCycle.state.value !== "resumed") return;
    logInfo(tag, "play sequence");
    if (this.position >= this.duration) this.position = 0;
    this.isPlaying = true;
    this.#giveSoundBack = takeSound(() => this.pause());
    this.notifyListenersSafely();
    let isWanted = true;
    this.#cancelFrame = () => {
      isWanted = false;
    };
    await inTime(Promise.all([this.#startAudio(), this.#startVideo()]), patience);
    if (!isWanted) return;
    logInfo(tag, `forward animation: ${this.position / this.duration}`);
    this.#begunAt = performance.now() - this.position;
    this.#cancelFrame = onNextFrame(this.#onTick);
  }

  pause(): void {
    if (!this.isPlaying) return;
    logInfo(tag, "pause sequence");
    this.#cancelFrame();
    this.#begunAt = undefined;
    this.isPlaying = false;
    this.#audio.pause();
    for (const video of this.#videos.values()) video.pause();
    this.#giveSoundBack();
    this.notifyListenersSafely();
  }

  /** Goes to another moment of the film and stops there. */
  seekTo(position: number): void {
    this.pause();
    this.position = Math.min(Math.max(0, Math.ceil(position)), this.duration);
    const [shown] = this.window;
    const video = shown && this.#videos.get(shown.clip);
    if (video) this.#alignVideo(video, shown);
    this.notifyListenersSafely();
  }

  override dispose(): void {
    this.pause();
    this.#audio.removeAttribute("src");
    this.#audio.load();
    super.dispose();
  }

  readonly #onTick = () => {
    this.position = Math.min(this.duration, performance.now() - this.#begunAt!);
    void this.#startVideo();
    if (this.position >= this.duration) this.pause();
    else {
      this.#cancelFrame = onNextFrame(this.#onTick);
      this.notifyListenersSafely();
    }
  };

  async #startAudio(): Promise<void> {
    const audio = this.#audio;
    if (!audio.src) return;
    try {
      if (audio.readyState === HTMLMediaElement.HAVE_NOTHING) await untilEvent(audio, "loadedmetadata");
      const wanted = (this.position / 1000) % audio.duration;
      logInfo(tag, `target audio position: ${wanted}, audio position: ${audio.currentTime}`);
      if (Math.abs(audio.currentTime - wanted) * 1000 > tolerance) audio.currentTime = wanted;
      if (this.isPlaying) await audio.play();
    } catch (error) {
      logWarning(tag, "start audio failure", error); // the pictures play on without it
    }
  }

  async #startVideo(): Promise<void> {
    const [shown] = this.window;
    for (const [clip, video] of this.#videos) if (clip !== shown?.clip) video.pause();
    const video = shown && this.#videos.get(shown.clip);
    if (!shown || !video?.paused || video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return;
    // A clip that has ended stays so until the next one comes. If the film goes back, the clip begins again.
    if (video.ended && this.position - shown.start > video.duration * 1000 - tolerance) return;
    this.#alignVideo(video, shown);
    await video.play().catch(() => {}); // it was paused again, or can't be played and stays empty
  }

  #alignVideo(video: HTMLVideoElement, { start }: FrameNode): void {
    const wanted = Math.max(0, this.position - start) / 1000;
    if (Math.abs(video.currentTime - wanted) * 1000 > tolerance) video.currentTime = wanted;
  }
}

function untilEvent(media: HTMLMediaElement, event: string): Promise<void> {
  return new Promise((resolve, reject) => {
    media.addEventListener(event, () => resolve(), { once: true });
    media.addEventListener("error", () => reject(media.error), { once: true });
    if (media.error) reject(media.error);
  });
}
