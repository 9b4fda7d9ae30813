/*
 * Leads one dictation from the token through the recording to the words in the input's field.
 * `start` gets the token and the recogniser, then `#listen` opens the microphone; `resume` skips
 * both and only recognises stored files. `SpokenWords` does the recognising and reports back
 * through callbacks, which update the fields shown to listeners. The state decides what an ending
 * means: before the recording it drops everything, during it the words are awaited, and after it a
 * second ending changes nothing.
 */
import type { InputDictation } from "../../chat/input/InputDictation";
import type { VeskConversationInputViewModel } from "../../chat/input/VeskConversationInputViewModel";
import { clientLocale } from "../../foundation/device/clientLocale";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { networkErrorText, text } from "../../l10n/texts";
import { keepAwake } from "../../platform/keepAwake";
import { lifeCycle } from "../../platform/lifeCycle";
import { takeSound } from "../../platform/sound";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import { joinWords } from "./joinWords";
import type { SpeechTokens } from "./SpeechTokens";
import type { SpokenWords } from "./SpokenWords";

/** The code that recognises speech. It's loaded when somebody speaks for the first time. */
type Recogniser = typeof import("./SpokenWords");
/**
 * The states normally follow in this order. A change of language goes back from "recording" to the
 * first one.
 */
type SpeechInputState = "requestingToken" | "recording" | "waitForRecognizeComplete";

/**
 * A dictation into one input. However it ends, its words get into the field, unsent, unless the user drops them. Speech
 * that the service hasn't recognised yet is kept, also until the input is opened again.
 */
export class Dictation extends Notifier implements InputDictation {
  readonly #input: VeskConversationInputViewModel;
  /**
   * Kept to notice by comparison that the user has gone to another page.
   */
  readonly #page = pages.current;
  readonly #unsent = services.unsentQuestions;
  /**
   * A function, as the id can be missing or change while the dictation lasts; it's asked anew at
   * each use.
   */
  readonly #conversationId: () => string | undefined;
  /** Ends what lasts only as long as somebody may speak. */
  #unfollow: readonly (() => void)[] = [];
  #state: SpeechInputState = "requestingToken";
  #spoken: SpokenWords | undefined;
  words = "";
  level = 0;
  seconds = 0;

  constructor(input: VeskConversationInputViewModel) {
    super();
    this.#input = input;
    this.#conversationId = this.#unsent.placeOf(input);
    // Runs when the input goes away. `leave` sets the state before its first wait, so a recording
    // already counts as finishing in the check after it. Without a conversation, or before the
    // recording, there is nowhere or nothing to keep, so it's dropped.
    const leaveInput = async () => {
      const id = this.#conversationId();
      if (this.isRecording) this.leave();
      if (!this.isFinishing || id === undefined) return this.drop();
      if (this.finalWords) this.#unsent.add(id, { text: this.finalWords });
      // Disposing comes before the wait so that `#takeWords`, still waiting, sees it and doesn't
      // insert the words that have just been stored as unsent.
      this.dispose();
      await this.#spoken!.leave();
      this.#unsent.notifyListenersSafely(); // an input that is open by now can go on
    };
    input.lifetime.addEventListener("abort", leaveInput, { signal: this.lifetime });
    this.onDispose(() => {
      this.#endRecording();
      // Another dictation may have taken the input by now and must stay.
      if (input.dictation === this) input.setDictation(undefined);
    });
    input.setDictation(this);
  }

  get isRecording(): boolean {
    return this.#state === "recording";
  }

  get isFinishing(): boolean {
    return this.#state === "waitForRecognizeComplete";
  }

  get finalWords(): string {
    return this.#spoken?.finalWords ?? "";
  }

  get language(): string {
    return readSetting("voiceInputLocale") ?? clientLocale();
  }

  /** Records only with a token of the service. */
  async start(tokens: SpeechTokens): Promise<void> {
    this.#input.unfocusInput();
    // Set up before the token is awaited, so that leaving the page or the app in the meantime
    // already ends the dictation.
    this.#unfollow = [
      keepAwake(),
      takeSound(() => this.leave()),
      pages.observe(() => pages.current !== this.#page && this.leave()),
      lifeCycle.state.subscribe((state) => state !== "resumed" && this.leave()),
      services.connectionManager.status.follow(
        (status) => status === "none" && showToast(text("noInternetConnection"), { type: "warning" }),
      ),
    ];
    try {
      // Both load at the same time, so the import in `#listen` needn't wait again.
      const [hasToken] = await Promise.all([tokens.ensureSpeechToken(), import("./SpokenWords")]);
      if (!hasToken) this.dispose();
    } catch (error) {
      logWarning("record", "The recorder can't be had.", error);
      showToast(networkErrorText(), { type: "error" });
      this.dispose();
    }
    // Also reached after a failure, where `#listen` returns at once because the dictation is
    // disposed.
    await this.#listen();
  }

  /** Recognises the speech in these files. Nothing is recorded. */
  async resume(recogniser: Recogniser, paths: readonly string[]): Promise<void> {
    this.#spoken = this.#makeSpokenWords(recogniser);
    this.#setState("waitForRecognizeComplete");
    this.#spoken.resume(paths);
    await this.#takeWords();
  }

  async finish(): Promise<void> {
    if (!this.isRecording) return;
    const isHeard = await this.#finish();
    if (isHeard === false) showToast(text("noTextDetected"), { type: "warning" });
    // The keyboard comes back for words and for silence, but not if the dictation was dropped or
    // the user is on another page.
    if (isHeard !== undefined && pages.current === this.#page) this.#input.tryShowKeyboard();
  }

  /**
   * Ends it like `finish`, but without a message about missing words and without the keyboard.
   */
  leave(): void {
    void this.#finish();
  }

  drop(): void {
    // While the last words are awaited, those already shown go into the field. During the
    // recording they are thrown away.
    const words = this.isFinishing ? this.words : "";
    this.#spoken?.drop();
    this.#insert(words);
    this.dispose();
  }

  /**
   * Moves the stored speech to the folder of the id that the conversation has now.
   */
  moveAlong(): void {
    this.#spoken?.moveTo(this.#folder);
  }

  async changeLanguage(language: string): Promise<void> {
    logInfo("setting", `set voice input locale: ${language}`);
    // Awaited because the next `SpokenWords` reads its language from this setting.
    await writeSetting("voiceInputLocale", language);
    // Before the recogniser exists there is nothing to restart, as `#listen` will read the new
    // language. Speech that is being finished stays in the old one.
    if (!this.#spoken || this.isFinishing) return;
    this.#spoken.drop();
    this.#setState("requestingToken");
    await this.#listen();
  }

  async #listen(): Promise<void> {
    if (this.disposed) return;
    // Each round of listening has its own object. Comparing it with `#spoken` after the wait shows
    // whether a change of language has replaced it, in which case its success or failure no longer
    // counts.
    const spoken = this.#makeSpokenWords(await import("./SpokenWords"));
    this.#spoken = spoken;
    this.#show({ words: "", level: 0, seconds: 0 });
    logInfo("record", `startRecording with languageTag: ${this.language.replace("_", "-")}`);
    try {
      await spoken.open();
      if (this.#spoken === spoken) this.#setState("recording");
    } catch (error) {
      if (this.#spoken !== spoken) return;
      logWarning("record", "no microphone", error);
      if (!this.disposed) showToast(text("microphoneUnavailable"), { type: "error" });
      this.drop();
    }
  }

  /** Where speech waits until it's recognised. Undefined where nothing is kept, as in a temporary chat. */
  get #folder(): string | undefined {
    const id = this.#conversationId();
    return id && this.#unsent.speechFolder(id);
  }

  #makeSpokenWords({ SpokenWords }: Recogniser): SpokenWords {
    return new SpokenWords(this.language, this.#folder, {
      onWords: (words) => {
        this.#show({ words });
        this.#input.notifyListenersSafely(); // the words belong to its draft
      },
      onSound: (level, seconds) => this.#show({ level, seconds }),
      onMissed: () => showToast(text("dictationMissed"), { type: "warning" }),
      // When no more fits, the words so far are kept, as on leaving.
      onFull: () => this.leave(),
      onLost: () => {
        showToast(text("microphoneUnavailable"), { type: "error" });
        void this.#finish();
      },
    });
  }

  /** Returns whether there were any words. Undefined when they were dropped, or are being waited for already. */
  async #finish(): Promise<boolean | undefined> {
    if (!this.isRecording) {
      // Nothing has been recorded yet, so there are no words to wait for.
      if (this.#state === "requestingToken") this.drop();
      return undefined;
    }
    logInfo("record", "stopRecording");
    this.#setState("waitForRecognizeComplete");
    // Screen, sound and page are let go before the wait, so the user can move on while the last
    // words are recognised.
    this.#endRecording();
    return this.#takeWords();
  }

  async #takeWords(): Promise<boolean | undefined> {
    const words = await this.#spoken!.finish();
    // Dropped or left during the wait: the words have been dealt with there.
    if (this.disposed) return undefined;
    this.#insert(words);
    this.dispose();
    return words !== "";
  }

  #insert(words: string): void {
    // Added after the text that is in the field at this moment, which the user may have changed
    // meanwhile. Empty words leave it untouched.
    if (words) this.#input.setText(joinWords([this.#input.text, words], this.language));
  }

  #endRecording(): void {
    for (const each of this.#unfollow) each();
    // Emptied because this runs again on disposal, and nothing may be ended twice.
    this.#unfollow = [];
  }

  #setState(state: SpeechInputState): void {
    logInfo("record", `setRecordingState: ${this.#state} -> ${state}`);
    this.#state = state;
    this.notifyListenersSafely();
  }

  #show(changes: Partial<Pick<Dictation, "words" | "level" | "seconds">>): void {
    // Only the given fields change: a new sound level leaves the words as they are.
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}
