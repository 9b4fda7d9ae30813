/*
 * Runs a spoken conversation as a loop: each pass builds one recognize task, publishes its state
 * to the page and waits until it has run. The tasks share the chat, one audio player and one
 * activity stream, which says whether the page may use sound at the moment. Failures come back to
 * the loop, which decides between a message, a pause, another turn and hanging up. Once the talk
 * is marked as over, the loop begins no further turn.
 */
import { ChatViewModel } from "../../chat/ChatViewModel";
import { disposeWithAccount } from "../../foundation/account";
import { logError } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { text } from "../../l10n/texts";
import { isOnline } from "../../platform/connectivity";
import { keepAwake } from "../../platform/keepAwake";
import { lifeCycle } from "../../platform/lifeCycle";
import { takeSound } from "../../platform/sound";
import { ValueStream } from "../../platform/ValueStream";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { showToast } from "../../ui/overlay/showToast";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { AudioPlayer } from "../AudioPlayer";
import type { TalkPageArgs } from "../routes";
import { TalkRecognizeTask, type TalkState, TalkTaskError } from "./TalkRecognizeTask";

/** How many turns in a row may fail without a microphone or a speech detector, and the pause after each, in ms. */
const mostTries = 3;
const pauseBetweenTries = 1500;

/** A talk with a bot in its chat, one turn after the other. */
export class TalkViewModel extends Notifier {
  readonly #page: PageHandle;
  readonly #player: AudioPlayer;
  readonly #isActive = new ValueStream(false);
  #turn: TalkRecognizeTask | undefined;
  #giveSoundBack = () => {};
  #isOver = false;
  readonly chat: ChatViewModel;

  constructor({ conversation, bot, element }: TalkPageArgs, page: PageHandle) {
    super();
    this.#page = page;
    this.#player = new AudioPlayer(element);
    this.chat = new ChatViewModel({ conversation, bot });
    this.onDispose(
      keepAwake(),
      lifeCycle.state.subscribe(() => this.#updateActivity()),
      page.onTop.subscribe(() => this.#updateActivity()),
      page.onBack(() => {
        // The answer comes later, so the talk goes on behind the dialog and ends only if the user
        // confirms.
        void this.#confirmEnd();
        return true;
      }),
    );
    disposeWithAccount(this);
    void this.#converse();
  }

  get state(): TalkState {
    return this.#turn?.state.value ?? "idle";
  }

  get isUserSpeaking(): boolean {
    return this.#turn?.isUserSpeaking.value ?? false;
  }

  /** Sends what has been said, or interrupts the answer and listens. */
  handleTap(): void {
    // Ending the turn doesn't end the talk: when its run settles, the loop begins the next turn.
    // In other states a tap does nothing.
    if (this.state === "speaking") this.#turn?.stopTalkListening();
    else if (this.state === "playAnswer") this.#turn?.end();
  }

  hangUp(): void {
    this.#end();
    this.#page.close();
  }

  override dispose(): void {
    if (this.disposed) return;
    super.dispose();
    this.#end();
    this.chat.dispose();
  }

  /** Ends sound and recording at once, while the page still moves away. */
  #end(): void {
    // Set before the turn ends, so that the loop finds the talk over when the turn settles, and
    // neither reports an error nor starts again.
    this.#isOver = true;
    this.#turn?.end();
    this.#giveSoundBack();
  }

  #updateActivity(): void {
    const isActive = lifeCycle.state.value === "resumed" && this.#page.onTop.value && !this.#isOver;
    // Without this check, a second event with the same result would take the sound again.
    if (isActive === this.#isActive.value) return;
    if (isActive) this.#giveSoundBack = takeSound(() => this.#isActive.set(false));
    else this.#giveSoundBack();
    this.#isActive.set(isActive);
  }

  async #confirmEnd(): Promise<void> {
    const isConfirmed = await showConfirmDialog({
      title: text("exitConfirm"),
      content: text("exitCurrentChatConfirm"),
      confirmText: text("exit"),
    });
    if (isConfirmed) this.hangUp();
  }

  async #converse(): Promise<void> {
    await this.chat.ready;
    let misses = 0;
    // Checked again after each turn and each pause, so hanging up during a pause starts nothing
    // new.
    while (!this.#isOver) {
      try {
        await this.#takeTurn();
        misses = 0;
      } catch (error) {
        if (this.#isOver) return;
        if (!isOnline()) {
          showToast(text("networkNotAvailable"), { type: "error" });
          return this.hangUp();
        }
        const reason = error instanceof TalkTaskError ? error.text : "unknownErrorTryAgain";
        if (!(error instanceof TalkTaskError)) logError("TalkViewModelNew", "_startTalk", error);
        // Only these two reasons add up. With a missing microphone the first failure shows a
        // message and waits, the second only waits, and the third hangs up. Another reason sets
        // the count to 0, so its message is shown and the next turn follows without a pause.
        misses = reason === "microphoneUnavailable" || reason === "networkErrorTryLater" ? misses + 1 : 0;
        if (reason && misses <= 1) showToast(text(reason), { type: "error" });
        if (misses === mostTries) return this.hangUp();
        if (misses > 0) await new Promise((resolve) => setTimeout(resolve, pauseBetweenTries));
      }
    }
  }

  async #takeTurn(): Promise<void> {
    const turn = new TalkRecognizeTask({ chat: this.chat, player: this.#player, isActive: this.#isActive });
    this.#turn = turn;
    turn.state.subscribe(() => this.notifyListenersSafely());
    turn.isUserSpeaking.subscribe(() => this.notifyListenersSafely());
    // The getters already read from the new turn, though neither of its streams has changed yet.
    this.notifyListenersSafely();
    await turn.run();
  }
}
