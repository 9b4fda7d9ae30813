/*
 * Connects the translator, the audio player and the page. A tap leads through the permission check
 * to a recording; the translator then reports its states, and the one that says translated starts
 * the playback. Recording and playback take the device's sound under the same owner function, so
 * one can follow the other without being stopped. Covering the page, hiding the app, losing the
 * sound and disposing the model all run that function.
 */
import { disposeWithAccount } from "../../foundation/account";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { hapticImpact } from "../../platform/haptics";
import { keepAwake } from "../../platform/keepAwake";
import { lifeCycle } from "../../platform/lifeCycle";
import { takeSound } from "../../platform/sound";
import { showToast } from "../../ui/overlay/showToast";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { AudioPlayer } from "../AudioPlayer";
import { soundInTap } from "../soundInTap";
import { chooseLanguage, currentPair, type LanguageItem, type LanguagePair, swapLanguages } from "./languages";
import { VoiceTranslator } from "./VoiceTranslator";
import type { VoiceTranslatorState, VoiceTranslatorStatus } from "./VoiceTranslatorState";

const tag = "VoiceTranslateViewModel";

/** Records when the user wants it, and plays the translation. When the page is covered or hidden, both end. */
export class VoiceTranslateViewModel extends Notifier {
  readonly #translator = new VoiceTranslator();
  readonly #page: PageHandle;
  #player: AudioPlayer | undefined;
  #status: VoiceTranslatorStatus = "idle";
  #giveSoundBack: (() => void) | undefined;
  /** Nothing has been translated since the page was opened. */
  showHint = true;

  constructor(page: PageHandle) {
    super();
    this.#page = page;
    // Field initializers run before this point, so the owner function declared further down
    // already exists here.
    this.onDispose(
      this.#translator.state.subscribe((state) => this.#onState(state)),
      lifeCycle.state.subscribe(() => this.#isSeen || this.#fallSilent()),
      page.onTop.subscribe(() => this.#isSeen || this.#fallSilent()),
      keepAwake(),
      () => this.#fallSilent(),
      () => this.#giveSoundBack?.(),
    );
    disposeWithAccount(this);
  }

  get state(): VoiceTranslatorState {
    return this.#translator.state.value;
  }

  get languages(): LanguagePair {
    return currentPair();
  }

  /** The translation is being read out. */
  get isSpeaking(): boolean {
    // Loading counts too, so the button offers to stop as soon as playback has been asked for.
    const state = this.#player?.state.value;
    return state === "playing" || state === "loading";
  }

  get #isSeen(): boolean {
    return this.#page.onTop.value && lifeCycle.state.value === "resumed";
  }

  /** Call it right in the tap. When the user refuses the microphone, the page is of no use and closes. */
  async startVoiceTranslate({ closesIfRefused = true } = {}): Promise<void> {
    logInfo(tag, "start voice translate");
    // Must stay ahead of the first await: browsers tie the permission to play sound to the tap,
    // and the translation arrives long after it.
    this.#player ??= this.#createPlayer();
    this.#player.stop();
    if (this.#translator.isTranslating) {
      logWarning(tag, `already translating, status: ${this.state.status}`);
      return;
    }
    // Kept apart from the result of the check: only an answer other than granted closes the page,
    // not every missing permission. One refusal among several answers is enough.
    let isRefused = false;
    const isAllowed = await services.permissionHelper.checkPermissions(["microphone", "speechRecognition"], {
      onAnswer: (_kind, status) => {
        isRefused ||= status !== "granted";
      },
    });
    if (this.disposed) return;
    if (isRefused && closesIfRefused) this.#page.close();
    // The page may have been covered during the question. The call that silences it has then
    // already run and wouldn't stop a recording begun now.
    if (!isAllowed || !this.#isSeen) return;
    this.#takeSound();
    this.#translator.start(this.languages);
  }

  interruptVoiceTranslate(): void {
    this.#translator.interrupt();
  }

  stopVoiceTranslate(): void {
    logInfo(tag, "stop voice translate");
    this.#fallSilent();
    hapticImpact("light");
  }

  async playTranslationAudio(): Promise<void> {
    const { voice } = this.state;
    // There is no player before the first start, and a translation that arrives while the page is
    // hidden stays silent. The user can replay it later.
    if (!voice || !this.#player || !this.#isSeen) return;
    this.#takeSound();
    logInfo(tag, "start to play tts audio");
    try {
      await this.#player.play(voice);
    } catch (error) {
      logWarning(tag, "Failed to play tts audio", error);
    }
  }

  stopTranslationAudio(): void {
    this.#player?.stop();
  }

  chooseLanguage(side: keyof LanguagePair, language: LanguageItem): void {
    chooseLanguage(side, language);
    this.#onLanguages();
  }

  swapLanguages(): void {
    swapLanguages();
    this.#onLanguages();
  }

  #onLanguages(): void {
    this.notifyListenersSafely();
    // A running turn begins again with the new pair. Otherwise the next start reads the pair
    // itself.
    if (this.#translator.isTranslating) this.#translator.restart(this.languages);
  }

  #createPlayer(): AudioPlayer {
    const player = new AudioPlayer(soundInTap());
    player.state.subscribe(() => this.notifyListenersSafely());
    return player;
  }

  #takeSound(): void {
    this.#giveSoundBack = takeSound(this.#fallSilent);
  }

  /** One function for the page's whole life: `takeSound` knows the owner by it, and doesn't stop the same owner. */
  readonly #fallSilent = (): void => {
    this.#translator.stop();
    this.#player?.stop();
  };

  #onState({ status, isRecordingError }: VoiceTranslatorState): void {
    const previous = this.#status;
    this.#status = status;
    // The state also changes while text arrives within one status. Vibration, the report, the
    // message and playback belong to the change of status alone, whereas listeners hear of each
    // state.
    if (status !== previous) {
      logInfo(tag, `status changed: ${previous} -> ${status}`);
      vibrateFor(previous, status);
      if (status === "recognizing") services.eventTracker.reportEvent("discover_tool_interpreting_message_send");
      if (isRecordingError) showToast(text("microphoneUnavailable"), { type: "error" });
      // Playback reads the voice from the state, so the translator has to set it no later than
      // this status.
      if (status === "translated") {
        this.showHint = false;
        void this.playTranslationAudio();
      }
    }
    this.notifyListenersSafely();
  }
}

/** Vibrates when the microphone goes on or off, and when there is something to read. */
function vibrateFor(previous: VoiceTranslatorStatus, status: VoiceTranslatorStatus): void {
  // Leaving listening comes first, whatever follows it: listening to recognizing gives light and
  // medium, idle to listening the reverse. Recognizing to translating gives a single light one,
  // and translated to idle gives none.
  if (previous === "listening") hapticImpact("light", "medium");
  else if (status === "listening") hapticImpact("medium", "light");
  else if (status !== "idle" && status !== "recognizing") hapticImpact("light");
}
