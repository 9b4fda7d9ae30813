import { logError } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { takeSound } from "../platform/sound";
import { ValueStream } from "../platform/ValueStream";
import { AudioPlayer, type VoicePlayState } from "./AudioPlayer";
import { soundInTap } from "./soundInTap";

/** Plays samples from the web, only the one that was asked for last. What was heard once needs no network. */
export class SamplePlayer {
  #player: AudioPlayer | undefined;
  #lastSample = 0;
  readonly state = new ValueStream<VoicePlayState>("idle");

  /** Call it right in the tap, or the browser may refuse the sound. */
  async play(address: string | undefined): Promise<void> {
    this.stop();
    if (!address) return;
    const giveBack = takeSound(() => this.stop()); // which also stops a former sample
    const sample = ++this.#lastSample;
    const player = this.#player ?? this.#makePlayer();
    try {
      this.state.set("loading");
      const file = await services.fileCache.fetchFile(address);
      if (sample === this.#lastSample) await player.play(file);
    } catch (error) {
      logError("SamplePlayer", "playVoice: error", error);
      if (sample === this.#lastSample) this.state.set("idle");
    } finally {
      giveBack();
    }
  }

  stop(): void {
    this.#lastSample++;
    this.#player?.stop();
    this.state.set("idle");
  }

  #makePlayer(): AudioPlayer {
    this.#player = new AudioPlayer(soundInTap());
    this.#player.state.subscribe((state) => this.state.set(state));
    return this.#player;
  }
}
