/*
 * Backs the voice picker: it loads the user's own and the built-in voices, tracks the selected one
 * and plays samples. In the "settingPage" scene a selection is also stored as the chat voice,
 * while elsewhere it stays in the model for the page to hand back. Renaming and deleting ask the
 * service first and touch the local choice after it has agreed. Lists, selection and play state
 * reach the page through the notifier.
 */
import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import type { VoicePlayState } from "../AudioPlayer";
import type { SelectVoiceScene, VoiceSelection } from "../routes";
import { SamplePlayer } from "../SamplePlayer";
import { chatVoice, chooseChatVoice, forgetVoice, isGone, renameChosenVoice } from "./chatVoice";
import { builtInVoice, deleteVoice, fetchVoices, ownVoice, updateVoiceName } from "./voiceRequests";

/** The voices to choose from, the chosen one, and the player of its sample. */
export class SelectVoiceViewModel extends Notifier {
  readonly scene: SelectVoiceScene;
  readonly #samples = new SamplePlayer();
  selected: VoiceSelection;
  ownVoices: readonly VoiceSelection[] = [];
  builtInVoices: readonly VoiceSelection[] = [];
  isLoading = true;

  constructor(scene: SelectVoiceScene, selected = chatVoice()) {
    super();
    this.scene = scene;
    this.selected = selected;
    this.#samples.state.subscribe(() => this.notifyListenersSafely());
    // Checks the voice that was selected at the opening, even if the user has tapped another one
    // while the lists were loading.
    void this.loadVoices().then(() => this.#forgetMissing(selected));
  }

  get playState(): VoicePlayState {
    return this.#samples.state.value;
  }

  /** What a reload brings back. */
  get kept(): SelectVoiceScene {
    return this.scene;
  }

  async loadVoices(): Promise<void> {
    // A reload with voices on the page keeps showing them instead of a spinner.
    this.isLoading = this.ownVoices.length + this.builtInVoices.length === 0;
    this.notifyListenersSafely();
    const reply = await fetchVoices();
    this.isLoading = false;
    // After a failed reply the former lists stay as they are.
    if (!commonHandleRespError(reply)) {
      this.ownVoices = (reply.data.voices ?? []).map(ownVoice);
      this.builtInVoices = (reply.data.sysVoices ?? []).map(builtInVoice);
    }
    this.notifyListenersSafely();
  }

  /** Call it right in the tap, or the browser may refuse the sound. */
  select(voice: VoiceSelection): void {
    this.selected = voice;
    // The selection shows before it's stored. If storing fails, the page goes back to the voice
    // that is really in use.
    if (this.scene === "settingPage") chooseChatVoice(voice).catch(() => this.#showChatVoice());
    this.notifyListenersSafely();
    logInfo("SelectVoiceViewModel", `playVoice ${voice.uid}`);
    void this.#samples.play(voice.audio);
  }

  stopPlayingAudio(): void {
    logInfo("SelectVoiceViewModel", "stopPlayingAudio");
    this.#samples.stop();
  }

  async renameVoice({ uid }: VoiceSelection, name: string): Promise<void> {
    if (!commonHandleRespError(await updateVoiceName({ uid, name }))) {
      await renameChosenVoice(uid, name);
      // The selection is a separate object from the list entries, so the reload alone wouldn't
      // rename it.
      if (this.selected.uid === uid) this.selected = { ...this.selected, name };
    }
    await this.loadVoices(); // a refused one may be gone
  }

  async deleteVoiceAndReset({ uid }: VoiceSelection): Promise<void> {
    // A refused deletion leaves the choice and the lists alone.
    if (commonHandleRespError(await deleteVoice({ uid }))) return;
    await this.#forget(uid);
    await this.loadVoices();
  }

  /** Chooses a voice that the user has just made. */
  async adoptClonedVoice(voice: VoiceSelection): Promise<void> {
    this.select(voice);
    await this.loadVoices();
  }

  /** Another device may have deleted the chosen voice. */
  async #forgetMissing({ uid }: VoiceSelection): Promise<void> {
    // An empty id names no particular voice, so there is nothing to look for.
    if (uid && isGone(uid, [...this.ownVoices, ...this.builtInVoices])) await this.#forget(uid);
  }

  async #forget(uid: string): Promise<void> {
    await forgetVoice(uid);
    // The user may have moved on to another voice, and that selection must stay.
    if (this.selected.uid === uid) this.#showChatVoice();
  }

  #showChatVoice(): void {
    this.selected = chatVoice();
    this.notifyListenersSafely();
  }

  override dispose(): void {
    this.stopPlayingAudio();
    super.dispose();
  }
}
