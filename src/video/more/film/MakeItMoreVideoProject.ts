import { currentAccount } from "../../../foundation/account";
import { Notifier } from "../../../foundation/Notifier";
import { files } from "../../../platform/files";
import { drawCard } from "./drawCard";
import { type MusicTrack, makeItMoreMusicTracks } from "./musicTracks";

/** A still picture in a film. */
export interface ImageClip {
  readonly path: string;
  /** The id of the step that has drawn the picture. Without one it's a card with words. */
  readonly taskImageUid?: string | undefined;
  /** One of the two cards with which the film ends. */
  readonly isEnding?: boolean;
}

/** A moving picture in a film. */
export interface VideoClip {
  readonly path: string;
  /** In ms. */
  readonly duration: number;
  readonly stillImage: ImageClip;
}

export type Clip = ImageClip | VideoClip;

/** How long a still picture is seen, in ms. */
const pictureTime = 1500;

export const isVideo = (clip: Clip): clip is VideoClip => "stillImage" in clip;
/** Returns the still picture, or the one that a moving clip was made from. */
export const stillOf = (clip: Clip): ImageClip => (isVideo(clip) ? clip.stillImage : clip);
export const durationOf = (clip: Clip): number => (isVideo(clip) ? clip.duration : pictureTime);

/** The two lines with which a film ends: the user's, and the AI's answer. */
export type Ending = readonly [you: string, answer: string];

/** A film that is being put together. Its files are deleted when the account ends, or when the app starts again. */
export class MakeItMoreVideoProject extends Notifier {
  readonly conversationId: string;
  readonly createdAt = Date.now();
  readonly folder = `incoming/make_it_more-${crypto.randomUUID()}`;
  clips: readonly Clip[] = [];
  ending: Ending | undefined;
  track: MusicTrack = makeItMoreMusicTracks[0]!;

  constructor(conversationId: string) {
    super();
    this.conversationId = conversationId;
    currentAccount.value.lifetime.addEventListener("abort", () => void files.remove(this.folder));
  }

  get filmName(): string {
    return `MakeItMore_${this.createdAt}.mp4`;
  }

  /** In ms. */
  get duration(): number {
    return this.clips.reduce((sum, clip) => sum + durationOf(clip), 0);
  }

  get isAnimated(): boolean {
    return this.clips.some(isVideo);
  }

  setClips(clips: readonly Clip[]): void {
    this.clips = clips;
    this.notifyListenersSafely();
  }

  /** Draws both cards before they replace the former ones, so that a failure leaves everything as it was. */
  async setEnding(ending: Ending | undefined): Promise<void> {
    const cards = ending
      ? await Promise.all([this.#drawEnding("you", ending[0]), this.#drawEnding("answer", ending[1])])
      : [];
    this.ending = ending;
    this.setClips([...this.clips.filter((clip) => isVideo(clip) || !clip.isEnding), ...cards]);
  }

  async #drawEnding(who: "you" | "answer", words: string): Promise<ImageClip> {
    const path = `${this.folder}/ending-${crypto.randomUUID()}.png`;
    await files.write(path, await drawCard(who, words));
    return { path, isEnding: true };
  }
}
