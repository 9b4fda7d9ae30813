import { logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { takeSound } from "../../platform/sound";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { AudioPlayer, type VoicePlayState } from "../AudioPlayer";
import type { SelectVoiceScene, VoiceSelection } from "../routes";
import { soundInTap } from "../soundInTap";
import { chatVoice, chooseChatVoice, forgetVoice, renameChosenVoice } from "./chatVoice";
import { builtInVoice, deleteVoice, fetchVoices, ownVoice, updateVoiceName } from "./voiceRequests";

/** The voices on offer, the chosen one, and what is heard of it. */
export class SelectVoiceViewModel extends Notifier {
  readonly scene: SelectVoiceScene;
  #player: AudioPlayer | undefined;
  /** Which sample is wanted, by the order of taps. */
  #lastSample = 0;
  selected: VoiceSelection;
  ownVoices: readonly VoiceSelection[] = [];
  builtInVoices: readonly VoiceSelection[] = [];
  isLoading = true;
  playState: VoicePlayState = "idle";

  constructor(scene: SelectVoiceScene, selected = chatVoice()) {
    super();
    this.scene = scene;
    this.selected = selected;
    void this.loadVoices();
  }

  /** What a reload brings back. */
  get kept(): SelectVoiceScene {
    return this.scene;
  }

  async loadVoices(): Promise<void> {
    this.isLoading = this.builtInVoices.length === 0;
    this.notifyListenersSafely();
    const reply = await fetchVoices();
    this.isLoading = false;
    if (!commonHandleRespError(reply)) {
      this.ownVoices = (reply.data.voices ?? []).map(ownVoice);
      this.builtInVoices = (reply.data.sysVoices ?? []).map(builtInVoice);
    }
    this.notifyListenersSafely();
  }

  /** To be called in the tap itself, or the browser may refuse the sound. */
  select(voice: VoiceSelection): void {
    this.selected = voice;
    if (this.scene === "settingPage") void chooseChatVoice(voice);
    this.notifyListenersSafely();
    void this.playVoice(voice.audio);
  }

  async playVoice(address: string | undefined): Promise<void> {
    this.stopPlayingAudio();
    if (!address) return;
    const giveBack = takeSound(() => this.stopPlayingAudio()); // which ends a former sample, too
    const sample = ++this.#lastSample;
    const player = this.#player ?? this.#makePlayer();
    try {
      this.#showState("loading");
      const file = await services.fileCache.fetchFile(address);
      if (sample === this.#lastSample) await player.play(file);
    } catch (error) {
      logWarning("SelectVoiceViewModel", "playVoice: error", error);
      if (sample === this.#lastSample) this.#showState("idle");
    } finally {
      giveBack();
    }
  }

  stopPlayingAudio(): void {
    this.#lastSample++;
    this.#player?.stop();
    this.#showState("idle");
  }

  async renameVoice({ uid }: VoiceSelection, name: string): Promise<void> {
    if (commonHandleRespError(await updateVoiceName({ uid, name }))) return;
    await renameChosenVoice(uid, name);
    if (this.selected.uid === uid) this.selected = { ...this.selected, name };
    await this.loadVoices();
  }

  async deleteVoiceAndReset({ uid }: VoiceSelection): Promise<void> {
    if (commonHandleRespError(await deleteVoice({ uid }))) return;
    await forgetVoice(uid);
    if (this.selected.uid === uid) this.selected = chatVoice();
    await this.loadVoices();
  }

  /** Takes over a voice that the user has just made. */
  async adoptClonedVoice(voice: VoiceSelection): Promise<void> {
    this.select(voice);
    await this.loadVoices();
  }

  override dispose(): void {
    this.stopPlayingAudio();
    super.dispose();
  }

  #makePlayer(): AudioPlayer {
    const player = new AudioPlayer(soundInTap());
    player.state.subscribe((state) => this.#showState(state));
    this.#player = player;
    return player;
  }

  #showState(state: VoicePlayState): void {
    this.playState = state;
    this.notifyListenersSafely();
  }
}
