import type { ChatViewModel } from "../../chat/ChatViewModel";
import { logError, logInfo, logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { until } from "../../foundation/until";
import type { PlainMessageKey } from "../../l10n/texts";
import { onAbort } from "../../platform/onAbort";
import { ValueStream } from "../../platform/ValueStream";
import { AudioClient } from "../AudioClient";
import type { AudioPlayer } from "../AudioPlayer";
import { readAloudVoiceFor } from "../readAloud/readAloudVoiceFor";
import { NoDetectorError, SpeechRecorder } from "../recording/SpeechRecorder";
import { SpokenAnswer } from "./SpokenAnswer";

export type TalkState = "idle" | "startTalking" | "speaking" | "recognizing" | "playAnswer";

/** Why a turn has failed, in words for the user. Without a text they know already. */
export class TalkTaskError extends Error {
  override readonly name = "TalkTaskError";
  readonly text: PlainMessageKey | undefined;

  constructor(text?: PlainMessageKey) {
    super(`The turn has ended: ${text}`);
    this.text = text;
  }
}

/** When a phone call silences an answer, the page becomes hidden within this time, in ms. */
const callTime = 2000;

interface TalkSurroundings {
  readonly chat: ChatViewModel;
  readonly player: AudioPlayer;
  /** False while the user doesn't see the page. Then nothing is recorded, and nothing sounds. */
  readonly isActive: ValueStream<boolean>;
}

/** One turn: the user speaks, the chat answers, and the answer is spoken while it is being written. */
export class TalkRecognizeTask {
  readonly #chat: ChatViewModel;
  readonly #player: AudioPlayer;
  readonly #isActive: ValueStream<boolean>;
  readonly #ending = new AbortController();
  #recorder: SpeechRecorder | undefined;
  readonly state = new ValueStream<TalkState>("startTalking");
  readonly isUserSpeaking = new ValueStream(false);

  constructor({ chat, player, isActive }: TalkSurroundings) {
    this.#chat = chat;
    this.#player = player;
    this.#isActive = isActive;
  }

  /** Resolves when the answer has been heard, or somebody has ended the turn. Fails with a `TalkTaskError`. */
  async run(): Promise<void> {
    try {
      const recording = await this.#record();
      this.#setState("recognizing");
      const words = await this.#recognise(recording);
      if (!this.#signal.aborted) await this.#answer(words);
    } catch (error) {
      if (!this.#signal.aborted) throw error;
    }
  }

  /** Ends what the user says, without waiting for a pause. */
  stopTalkListening(): void {
    if (this.state.value === "speaking") this.#recorder?.stop();
  }

  /** Ends the turn at once, also in the middle of a word. */
  end(): void {
    logInfo("TalkRecognizeTask", "dispose");
    this.#ending.abort();
    this.#recorder?.cancel();
    this.#player.stop();
  }

  get #signal(): AbortSignal {
    return this.#ending.signal;
  }

  /** Records what the user says. When the page is hidden meanwhile, the recording begins again. */
  async #record(): Promise<Blob> {
    for (;;) {
      await this.#untilActive();
      this.#signal.throwIfAborted();
      const recorder = new SpeechRecorder();
      this.#recorder = recorder;
      const stopHearing = recorder.isSpeaking.subscribe((isSpeaking) => {
        if (isSpeaking) this.#setState("speaking");
        this.isUserSpeaking.set(isSpeaking);
      });
      const stopFollowing = this.#isActive.subscribe((isActive) => !isActive && recorder.cancel());
      try {
        return await recorder.record();
      } catch (error) {
        if (!this.#isActive.value) this.#setState("startTalking");
        else if (!this.#signal.aborted) {
          logWarning("TalkRecognizeTask", "startRecord", error);
          throw new TalkTaskError(error instanceof NoDetectorError ? "networkErrorTryLater" : "microphoneUnavailable");
        }
      } finally {
        stopHearing();
        stopFollowing();
        this.isUserSpeaking.set(false);
      }
    }
  }

  /** The answer's last line only says that it's complete. Where that line is missing, the words before it count. */
  async #recognise(recording: Blob): Promise<string> {
    const stream = new AudioClient().transformAudio2Text(recording);
    onAbort(this.#signal, () => stream.cancel());
    let words = "";
    for await (const { item, error } of stream) {
      if (!item) {
        logError("GenerateTextTask", `generate failed: ${error}`, error);
        throw new TalkTaskError("unknownErrorTryAgain");
      }
      if (item.finished) break;
      words = item.text ?? "";
    }
    if (!words.trim()) throw new TalkTaskError("speechNotUnderstood");
    return words;
  }

  async #answer(words: string): Promise<void> {
    const chat = this.#chat;
    const answer = new SpokenAnswer(readAloudVoiceFor(chat), this.#signal);
    chat.onItem = (item) => answer.hear(item);
    if (chat.isGenerating) chat.stopGenerating(); // the user has interrupted the last answer
    if (!chat.submitMessage({ text: words })) {
      logWarning("TalkViewModel", "_recognizeVoice send message failed");
      throw new TalkTaskError("unknownErrorTryAgain");
    }
    services.eventTracker.reportEvent("chat_audio_chat_message_send");
    const stopFollowing = chat.subscribe(() => {
      if (chat.canSend && !chat.isGenerating) answer.end();
    });
    let isHeard = false;
    try {
      for await (const sound of answer) {
        isHeard = true;
        await this.#play(sound);
      }
    } finally {
      stopFollowing();
    }
    if (answer.isIncomplete) throw new TalkTaskError("readingFailed");
    if (!isHeard) throw new TalkTaskError();
  }

  /** When the page is hidden, the part plays again afterwards. When only the phone stops the sound, the turn ends. */
  async #play(sound: Blob): Promise<void> {
    for (;;) {
      await this.#untilActive();
      if (this.#signal.aborted) return;
      this.#setState("playAnswer");
      const stopFollowing = this.#isActive.subscribe((isActive) => !isActive && this.#player.stop());
      try {
        if ((await this.#player.play(sound)) || this.#signal.aborted) return;
      } catch (error) {
        logWarning("TalkRecognizeTask", "_playAudio", error);
        return;
      } finally {
        stopFollowing();
      }
      if (this.#isActive.value) await new Promise((resolve) => setTimeout(resolve, callTime));
      if (this.#isActive.value) this.end();
    }
  }

  #untilActive(): Promise<void> {
    return until(this.#isActive, () => this.#isActive.value, this.#signal);
  }

  #setState(state: TalkState): void {
    logInfo("TalkRecognizeTask", `checkAndChangeState: ${this.state.value} -> ${state}`);
    this.state.set(state);
  }
}
