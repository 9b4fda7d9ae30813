import { openChat } from "../../chat/openChat";
import { disposeWithAccount } from "../../foundation/account";
import { logError, logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { keepAwake } from "../../platform/keepAwake";
import { lifeCycle } from "../../platform/lifeCycle";
import { takeSound } from "../../platform/sound";
import { ValueStream } from "../../platform/ValueStream";
import { showToast } from "../../ui/overlay/showToast";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { Microphone } from "../recording/Microphone";
import type { RealTimePageArgs } from "../routes";
import { base64Of, samplesIn } from "./base64";
import { openSceneSelector } from "./openSceneSelector";
import { isDefaultScene, RealTimeConnection } from "./RealTimeConnection";
import type { RealTimeScene } from "./RealTimeScene";
import { firstWordsOf, type RealtimeServerEvent } from "./RealTimeServerEvent";
import { SpeechStreamPlayer } from "./SpeechStreamPlayer";
import { SpokenMessages } from "./SpokenMessages";

const answerRate = 24_000;
const microphoneRate = 16_000;

/** A live talk with the assistant. It lasts as long as its page. */
export class RealTimeViewModel extends Notifier {
  readonly #page: PageHandle;
  readonly #isFromHome: boolean;
  readonly #messages: SpokenMessages;
  readonly #player = new SpeechStreamPlayer(answerRate);
  #connection: RealTimeConnection | undefined;
  #microphone: Microphone | undefined;
  #giveSoundBack = () => {};
  #clock: ReturnType<typeof setInterval> | undefined;
  #lastEventNumber = 100_000;
  /** The answer that is sounding. */
  #currentItem: string | undefined;
  /** Answers that were interrupted. More of them may still arrive, and isn't played. */
  readonly #silencedItems = new Set<string>();
  #isResponseInProgress = false;
  /** The assistant has spoken in this scene. */
  #hasSounded = false;
  /** The user listens to samples of the scenes, and isn't recorded. */
  #isChoosingScene = false;
  scene: RealTimeScene;
  /** The user has hung up. */
  isOver = false;
  connectionState: "loading" | "success" | "error" = "loading";
  isUserSpeaking = false;
  hasUserSpoken = false;
  /** How long the talk has lasted, without its interruptions. */
  readonly elapsedSeconds = new ValueStream(0);

  constructor({ from, scene, conversation, lastItemId }: RealTimePageArgs, page: PageHandle) {
    super();
    this.scene = scene;
    this.#page = page;
    this.#isFromHome = from === "home";
    this.#messages = new SpokenMessages(conversation, lastItemId);
    const unfollow = [
      keepAwake(),
      page.onBack(() => {
        this.endLiveVoice();
        return true;
      }),
      // Below another page nothing sounds or is recorded.
      page.onTop.subscribe((isOnTop) => (isOnTop ? this.#resumeMedia() : this.#stopMedia())),
      lifeCycle.state.subscribe((state) => state !== "resumed" && this.#messages.save()),
      this.#player.isSounding.subscribe(() => this.notifyListenersSafely()),
    ];
    this.onDispose(...unfollow);
    disposeWithAccount(this);
    this.#connectWs();
  }

  /** What the assistant does. It's "waiting" from the user's last word to its own first one. */
  get responseStatus(): "none" | "waiting" | "speaking" {
    if (this.#player.isSounding.value) return "speaking";
    return this.#isResponseInProgress ? "waiting" : "none";
  }

  /** Connects again after the connection has broken off. */
  retryConnection(): void {
    if (this.connectionState === "error") this.#connectWs();
  }

  async switchRealtimeScene(): Promise<void> {
    this.#isChoosingScene = true;
    this.#stopMedia();
    const former = this.scene;
    const chosen = (await openSceneSelector("switchScene", former)) ?? former;
    this.#isChoosingScene = false;
    if (this.disposed || this.isOver) return;
    this.scene = chosen;
    this.notifyListenersSafely();
    if (this.connectionState === "error") return; // a tap connects again, in this scene
    if (chosen === former) this.#resumeMedia();
    else if (isDefaultScene(chosen) === isDefaultScene(former)) this.#connection?.enterScene(chosen);
    else this.#connectWs();
  }

  /** Ends the talk. What was said stands in the chat. */
  endLiveVoice(): void {
    if (this.isOver) return;
    const duration = String(this.elapsedSeconds.value);
    services.eventTracker.reportEvent("chat_live_voice_end_button_clicked", { duration, scene: this.scene });
    this.#reportEnd("1");
    void this.#end();
    void this.#leave();
  }

  override dispose(): void {
    if (this.disposed) return;
    void this.#end();
    this.#player.close();
    super.dispose();
  }

  /** Silent and deaf at once. The connection stays until it has brought the words of what was said last. */
  async #end(): Promise<void> {
    if (this.isOver) return;
    this.isOver = true;
    if (this.isUserSpeaking) {
      this.#sendSound(new Int16Array(microphoneRate)); // a second of silence ends the turn, or it isn't recognised
      this.#messages.expectTurn();
    }
    this.#stopMedia();
    this.#messages.save();
    await this.#messages.untilWhole();
    this.#disconnect();
    await this.#messages.handOver();
  }

  /** Leads back to where the talk began. From the home page it leads to the new chat, if that has any words. */
  async #leave(): Promise<void> {
    const hasChat = this.#isFromHome && (await this.#messages.haveWords());
    // The chat replaces this page. `openChat` resolves when the chat is closed, or couldn't be opened.
    if (hasChat && this.#page.onTop.value) await openChat({ conversation: this.#messages.conversation, replace: true });
    this.#page.close();
  }

  #connectWs(): void {
    this.#disconnect();
    this.#setConnectionState(this.connectionState === "success" ? "success" : "loading");
    this.#connection = new RealTimeConnection(this.scene, {
      nextEventId: () => `eve_${++this.#lastEventNumber}`,
      onReady: () => {
        this.#hasSounded = false;
        this.#isResponseInProgress = false;
        this.#setConnectionState("success");
        this.#resumeMedia();
      },
      onEvent: (event) => this.#handleServerEvent(event),
      onLost: () => {
        if (this.isOver) return this.#disconnect();
        this.#reportEnd("2");
        this.#interrupt();
      },
    });
  }

  #disconnect(): void {
    this.#connection?.close();
    this.#connection = undefined;
    this.#messages.expectNothing();
    this.#stopMedia();
  }

  /** Stops the talk until a tap connects again. */
  #interrupt(): void {
    this.#disconnect();
    this.#messages.save();
    this.#setConnectionState("error");
  }

  #setConnectionState(state: "loading" | "success" | "error"): void {
    this.connectionState = state;
    this.notifyListenersSafely();
  }

  #resumeMedia(): void {
    if (this.#microphone || this.#isChoosingScene || this.isOver) return;
    if (!this.#connection?.isReady || !this.#page.onTop.value) return;
    const microphone = new Microphone({
      onChunk: (chunk) => this.#sendSound(chunk),
      onLost: () => this.#missMicrophone(),
    });
    this.#microphone = microphone;
    this.#giveSoundBack = takeSound(() => this.#stopMedia());
    microphone.open({ sampleRate: microphoneRate, processing: true }).then(
      () => this.#player.resume(),
      (error) => {
        logError("RealTimeMediaMixin", "record error", error);
        if (this.#microphone === microphone) this.#missMicrophone();
      },
    );
    const start = performance.now() - this.elapsedSeconds.value * 1000;
    this.#clock = setInterval(() => this.elapsedSeconds.set(Math.floor((performance.now() - start) / 1000)), 1000);
  }

  #stopMedia(): void {
    this.#microphone?.close();
    this.#microphone = undefined;
    clearInterval(this.#clock);
    this.#giveSoundBack();
    this.isUserSpeaking = false;
    this.#silence();
  }

  #missMicrophone(): void {
    showToast(text("microphoneUnavailable"), { type: "error" });
    this.#interrupt();
  }

  #sendSound(chunk: Int16Array): void {
    // In all scenes but the default one the assistant speaks first. Until then it hears silence.
    if (!this.#hasSounded && !isDefaultScene(this.scene)) chunk.fill(0);
    this.#connection?.send("input_audio_buffer.append", { audio: base64Of(chunk) });
  }

  #handleServerEvent({ type, itemId = "", delta = "", transcript = "", item }: RealtimeServerEvent): void {
    switch (type) {
      case "conversation.item.created":
        // Nobody hears an answer that begins after the end.
        if (item?.id && (item.role === "user" || !this.isOver)) {
          this.#messages.add(item.id, item.role === "user", firstWordsOf(item));
        }
        break;
      case "conversation.item.input_audio_transcription.completed":
      case "response.audio_transcript.done":
        this.#messages.finish(itemId, transcript);
        break;
      case "response.audio_transcript.delta":
        this.#messages.grow(itemId, delta);
        break;
      case "response.audio.delta":
        this.#playAnswer(itemId, delta);
        break;
      case "response.created":
        this.#isResponseInProgress = true;
        this.notifyListenersSafely();
        break;
      case "response.done":
        this.#isResponseInProgress = false;
        this.#player.end();
        this.#messages.save();
        this.notifyListenersSafely();
        break;
      case "input_audio_buffer.speech_started":
        this.isUserSpeaking = true;
        this.hasUserSpoken = true;
        this.#silence();
        break;
      case "input_audio_buffer.speech_stopped":
        this.isUserSpeaking = false;
        this.notifyListenersSafely();
        break;
    }
  }

  #playAnswer(itemId: string, sound: string): void {
    if (!this.#microphone || this.isUserSpeaking) this.#silencedItems.add(itemId);
    if (!sound || this.#silencedItems.has(itemId)) return;
    if (this.#currentItem && itemId !== this.#currentItem) {
      logInfo("RealTimeMediaMixin", "interrupt current playing");
      this.#silence(); // a new answer interrupts the old one
    }
    this.#currentItem = itemId;
    this.#isResponseInProgress = true;
    this.#hasSounded = true;
    this.#player.play(samplesIn(sound));
  }

  #silence(): void {
    if (this.#currentItem) this.#silencedItems.add(this.#currentItem);
    this.#currentItem = undefined;
    this.#isResponseInProgress = false;
    this.#player.flush();
    this.notifyListenersSafely();
  }

  #reportEnd(reason: "1" | "2"): void {
    const duration = String(this.elapsedSeconds.value);
    services.eventTracker.reportEvent("chat_live_voice_end_finished", { duration, scene: this.scene, reason });
  }
}
