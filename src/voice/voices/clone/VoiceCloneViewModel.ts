import { logError, logInfo } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { UploadModule, uploadFile } from "../../../foundation/requests/uploadFile";
import { services } from "../../../foundation/services";
import { readSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { networkErrorText, text } from "../../../l10n/texts";
import { lifeCycle } from "../../../platform/lifeCycle";
import { permissionStatus } from "../../../platform/permissions";
import { takeSound } from "../../../platform/sound";
import { connectWorker } from "../../../platform/workerRequests";
import { commonHandleRespError } from "../../../ui/commonHandleRespError";
import { showToast } from "../../../ui/overlay/showToast";
import { Microphone } from "../../recording/Microphone";
import type { VoiceSelection } from "../../routes";
import { cloneVoice, fetchReadTexts, ownVoice, type ReadText, VoiceCloneLanguage } from "../voiceRequests";
import type { Recording } from "./Recording";

export type CloneVoiceStatus = "selectLanguage" | "record" | "cloning";

type CloneLanguage = (typeof VoiceCloneLanguage)[keyof typeof VoiceCloneLanguage];

const tag = "VoiceCloneViewModel";
const format = { sampleRate: 44_100, channels: 2 } as const;
/** In samples of all channels: five seconds. */
const shortest = 5 * format.sampleRate * format.channels;
/** How far up a finger has to slide to drop the recording, in px. */
const dropDistance = 50;

const encodeFlac = connectWorker(
  () => new Worker(new URL("./encodeFlac.worker.ts", import.meta.url), { type: "module" }),
);

/** Makes a copy of the user's voice: they choose a language, read a text aloud while holding a button, and wait. */
export class VoiceCloneViewModel extends Notifier {
  readonly #finish: (voice?: VoiceSelection) => void;
  readonly #onLate: () => void;
  #loading: Promise<readonly ReadText[]> | undefined;
  #isAllowed = false;
  #microphone: Microphone | undefined;
  #chunks: Int16Array<ArrayBuffer>[] = [];
  #giveBackSound = () => {};
  #language: CloneLanguage = VoiceCloneLanguage.english;
  status: CloneVoiceStatus = "selectLanguage";
  /** The text that the user has to read aloud. Empty until it has been loaded. */
  readText = "";
  /** Letting go now drops the recording. */
  isDropping = false;

  /** `finish` closes the sheet, perhaps with the new voice. `onLate` is called if the voice is ready only later. */
  constructor(finish: (voice?: VoiceSelection) => void, onLate: () => void) {
    super();
    this.#finish = finish;
    this.#onLate = onLate;
    this.#setStatus("selectLanguage");
    void this.#loadReadTexts();
    this.onDispose(lifeCycle.state.subscribe((state) => state !== "resumed" && this.drop()));
    void permissionStatus("microphone").then((status) => {
      this.#isAllowed = status === "granted";
    });
  }

  get isHeld(): boolean {
    return this.#microphone !== undefined;
  }

  /** Sound arrives: a moment after the press, or some seconds with a wireless microphone. */
  get isRecording(): boolean {
    return this.#chunks.length > 0;
  }

  async selectLanguage(language: CloneLanguage): Promise<void> {
    this.#setStatus("record");
    const texts = await this.#loadReadTexts();
    if (this.disposed) return;
    const { text: choice = [] } = texts.find((each) => each.language === language) ?? {};
    this.#language = language;
    this.readText = choice[Math.floor(Math.random() * choice.length)] ?? this.readText;
    if (!this.readText) {
      showToast(networkErrorText(), { type: "error" });
      this.#setStatus("selectLanguage");
    }
    this.notifyListenersSafely();
  }

  /** The button was pressed. If the user first has to allow the microphone, this press records nothing. */
  press(): void {
    if (this.isHeld || !this.readText) return;
    if (!this.#isAllowed) return void this.#askForMicrophone();
    services.eventTracker.reportEvent("clone_voice_button_click");
    const fail = (error?: unknown) => {
      if (this.#microphone !== microphone) return;
      logError(tag, "Error starting recording", error);
      showToast(text("microphoneUnavailable"), { type: "error" });
      this.drop();
    };
    const onChunk = (chunk: Int16Array<ArrayBuffer>) => {
      this.#chunks.push(chunk);
      if (this.#chunks.length === 1) this.notifyListenersSafely();
    };
    const microphone = new Microphone({ onChunk, onLost: fail });
    logInfo(tag, "Start recording");
    this.#giveBackSound = takeSound(() => this.drop());
    this.#microphone = microphone;
    this.notifyListenersSafely();
    microphone.open({ ...format, processing: true }).catch(fail);
  }

  /** `distance` is how far the finger is above the place where it pressed the button, in px. */
  slide(distance: number): void {
    if (!this.isHeld || distance > dropDistance === this.isDropping) return;
    this.isDropping = !this.isDropping;
    this.notifyListenersSafely();
  }

  release(): void {
    if (!this.isHeld) return;
    logInfo(tag, `Vertical drag end  isCancelling: ${this.isDropping}`);
    const isWanted = !this.isDropping;
    const chunks = this.#chunks;
    const isLong = chunks.reduce((length, chunk) => length + chunk.length, 0) >= shortest;
    this.drop();
    if (isWanted && isLong) void this.#clone(chunks);
    else if (isWanted) showToast(text("recordingTooShort"), { type: "warning" });
  }

  /** Ends the recording and throws it away. */
  drop(): void {
    this.#microphone?.close();
    this.#microphone = undefined;
    this.#giveBackSound();
    this.#chunks = [];
    this.isDropping = false;
    this.notifyListenersSafely();
  }

  override dispose(): void {
    this.drop();
    super.dispose();
  }

  async #askForMicrophone(): Promise<void> {
    this.#isAllowed = await services.permissionHelper.checkPermissions(["microphone"]);
  }

  #loadReadTexts(): Promise<readonly ReadText[]> {
    this.#loading ??= fetchReadTexts().then((reply) => {
      const texts = commonHandleRespError(reply, false) ? [] : (reply.data.texts ?? []);
      if (texts.length === 0) this.#loading = undefined; // they are asked for again when they are needed
      return texts;
    });
    return this.#loading;
  }

  async #clone(chunks: readonly Int16Array<ArrayBuffer>[]): Promise<void> {
    this.#setStatus("cloning");
    const address = await this.#upload(chunks);
    if (this.disposed) return;
    if (!address) {
      showToast(text("cloneFailed"), { type: "error" });
      return this.#setStatus("record");
    }
    const count = readSetting("audioCount");
    const name = text("voiceOf", { name: services.accountManager.userInfo.name ?? "User" });
    const reply = await cloneVoice({
      name: count > 1 ? `${name}${count}` : name,
      originAudio: address,
      originText: this.readText,
      originTextLang: this.#language,
    });
    const isFailed = commonHandleRespError(reply, false);
    if (isFailed || !reply.data.voice?.uid) {
      if (this.disposed) return;
      showToast(text("cloneFailed"), { type: "error" });
      return this.#finish();
    }
    reportStep("success");
    void writeSetting("audioCount", count + 1);
    if (this.disposed) return this.#onLate();
    // The service may not say in which language the voice was recorded.
    this.#finish(ownVoice({ ...reply.data.voice, originCloneLanguage: this.#language }));
  }

  /** Returns the recording's address, or undefined when the upload failed. */
  async #upload(chunks: readonly Int16Array<ArrayBuffer>[]): Promise<string | undefined> {
    try {
      const samples = new Int16Array(await new Blob([...chunks]).arrayBuffer());
      const flac = await encodeFlac<Uint8Array<ArrayBuffer>>({ samples, ...format } satisfies Recording);
      const { cdnUrl } = await uploadFile(new Blob([flac], { type: "audio/m4a" }), {
        filename: `${crypto.randomUUID()}.flac`,
        module: UploadModule.chatBot,
        location: "files",
        signal: this.lifetime,
      });
      logInfo(tag, "Upload audio file successfully");
      return cdnUrl;
    } catch (error) {
      logError(tag, "Upload audio error", error);
      return undefined;
    }
  }

  #setStatus(status: CloneVoiceStatus): void {
    this.status = status;
    reportStep(status);
    this.notifyListenersSafely();
  }
}

function reportStep(status: CloneVoiceStatus | "success"): void {
  services.eventTracker.reportEvent("clone_voice_show", { status });
}
