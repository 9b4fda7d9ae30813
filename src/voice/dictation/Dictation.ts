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

type SpeechInputState = "requestingToken" | "recording" | "waitForRecognizeComplete";

/** Speaking into one input. Whatever ends it but the user's own "no" puts the words into the field, unsent. */
export class Dictation extends Notifier implements InputDictation {
  readonly #input: VeskConversationInputViewModel;
  #state: SpeechInputState = "requestingToken";
  #spoken: SpokenWords | undefined;
  words = "";
  level = 0;
  seconds = 0;

  constructor(input: VeskConversationInputViewModel) {
    super();
    this.#input = input;
    const page = pages.current;
    const unfollow = [
      keepAwake(),
      takeSound(() => this.leave()),
      pages.observe(() => pages.current !== page && this.leave()),
      lifeCycle.state.subscribe((state) => state !== "resumed" && this.leave()),
      services.connectionManager.status.follow(
        (status) => status === "none" && showToast(text("noInternetConnection"), { type: "warning" }),
      ),
    ];
    input.lifetime.addEventListener("abort", () => this.drop(), { signal: this.lifetime });
    this.lifetime.addEventListener("abort", () => {
      for (const each of unfollow) each();
      if (input.dictation === this) input.setDictation(undefined);
    });
    input.unfocusInput();
    input.setDictation(this);
  }

  get isRecording(): boolean {
    return this.#state === "recording";
  }

  get language(): string {
    return readSetting("voiceInputLocale") ?? clientLocale();
  }

  /** Nobody is recorded whom the service doesn't listen to. */
  async start(tokens: SpeechTokens): Promise<void> {
    try {
      const [hasToken] = await Promise.all([tokens.ensureSpeechToken(), import("./SpokenWords")]);
      if (!hasToken) this.dispose();
    } catch (error) {
      logWarning("record", "The recorder can't be had.", error);
      showToast(networkErrorText(), { type: "error" });
      this.dispose();
    }
    await this.#listen();
  }

  async finish(): Promise<void> {
    if (!this.isRecording) return;
    const isHeard = await this.#finish();
    if (isHeard === false) showToast(text("dictationEmpty"), { type: "warning" });
    if (isHeard !== undefined) this.#input.tryShowKeyboard();
  }

  leave(): void {
    void this.#finish();
  }

  drop(): void {
    this.#spoken?.drop();
    this.dispose();
  }

  async changeLanguage(language: string): Promise<void> {
    logInfo("setting", `set voice input locale: ${language}`);
    await writeSetting("voiceInputLocale", language);
    if (!this.#spoken || this.#state === "waitForRecognizeComplete") return;
    this.#spoken.drop();
    this.#setState("requestingToken");
    await this.#listen();
  }

  async #listen(): Promise<void> {
    if (this.disposed) return;
    const { SpokenWords } = await import("./SpokenWords"); // it is here already
    const spoken = new SpokenWords(this.language, {
      onWords: (words) => this.#show({ words }),
      onSound: (level, seconds) => this.#show({ level, seconds }),
      onMissed: () => showToast(text("dictationMissed"), { type: "warning" }),
      onLost: () => {
        showToast(text("microphoneUnavailable"), { type: "error" });
        void this.#finish();
      },
    });
    this.#spoken = spoken;
    this.#show({ words: "", level: 0, seconds: 0 });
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

  /** Answers whether there were any words, and nothing when they were dropped, or are waited for already. */
  async #finish(): Promise<boolean | undefined> {
    if (!this.isRecording) {
      if (this.#state === "requestingToken") this.drop();
      return undefined;
    }
    this.#setState("waitForRecognizeComplete");
    const words = await this.#spoken!.finish();
    if (this.disposed) return undefined;
    if (words) this.#input.setText(joinWords([this.#input.text, words], this.language));
    this.dispose();
    return words !== "";
  }

  #setState(state: SpeechInputState): void {
    logInfo("record", `setRecordingState: ${this.#state} -> ${state}`);
    this.#state = state;
    this.notifyListenersSafely();
  }

  #show(changes: Partial<Pick<Dictation, "words" | "level" | "seconds">>): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}
