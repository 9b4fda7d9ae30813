/*
 * Keeps track of the one message being read and ends its reading when something else takes over.
 * Each reading has its own `AbortController`, and the ways to end it all lead to aborting that: a
 * second tap, another sound, a change of page or chat, or the end of the text. The abort listener
 * then unsubscribes and returns the state to "idle". Views follow `state` and `itemId`, which
 * change together in `#show`.
 */
import { replaceArtifacts } from "../../chat/artifacts/writtenArtifacts";
import type { ChatViewModel } from "../../chat/ChatViewModel";
import { logError, logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { readSetting } from "../../foundation/storage/readSetting";
import { networkErrorText, text } from "../../l10n/texts";
import { takeSound } from "../../platform/sound";
import { showToast } from "../../ui/overlay/showToast";
import { pages } from "../../ui/pages/pages";
import { soundInTap } from "../soundInTap";
import { readAloudVoiceFor } from "./readAloudVoiceFor";

export type MessageAudioState = "idle" | "transform2Speech" | "playing";

/** Reads messages aloud, one at a time. Each message's view asks here whether its message is being read. */
export class ReadAloud extends Notifier {
  /**
   * Starts with a controller that no reading uses, so `stop` works before the first one.
   */
  #reading = new AbortController();
  /** "transform2Speech" lasts until the first sound. */
  state: MessageAudioState = "idle";
  /** The message that is being read. */
  itemId: string | undefined;

  /** Reads this message aloud instead of any other. If it's being read already, that ends. */
  toggle(chat: ChatViewModel, itemId: string, words: string): void {
    if (this.itemId === itemId) this.stop();
    else if (services.dictation.isActive) showToast(text("readingUnavailable"), { type: "warning" });
    else this.#start(chat, itemId, words);
  }

  /** Reads an answer that has just been completed, if the user wants that and hears nothing else. */
  readByItself(chat: ChatViewModel, itemId: string, words: string): void {
    // Another message that still waits for its first sound is replaced. The same message has to be
    // left out here, as `toggle` would end it.
    if (!readSetting("autoReadMessage") || this.state === "playing" || this.itemId === itemId) return;
    this.toggle(chat, itemId, words);
  }

  stop(): void {
    logInfo("QAConversationMessageAudioMixin", "stopPlayingAudio");
    this.#reading.abort();
  }

  override dispose(): void {
    this.stop();
    super.dispose();
  }

  #start(chat: ChatViewModel, itemId: string, words: string): void {
    // Aborting runs the old reading's listener at once, so "idle" is shown before the new reading
    // sets its own state.
    this.stop();
    const reading = new AbortController();
    this.#reading = reading;
    const stop = () => reading.abort();
    // Kept as they are now, to compare with later: a chat that began with reply "a" and now has
    // "b" ends the reading.
    const { conversation, replyId } = chat;
    const hasGoneOn = () => chat.conversation.id !== conversation.id || chat.replyId !== replyId;
    const unfollow = [takeSound(stop), pages.observe(stop), chat.subscribe(() => hasGoneOn() && stop())];
    // The reading's own signal removes this listener, so finished readings don't pile up on a chat
    // that lives on.
    chat.lifetime.addEventListener("abort", stop, { signal: reading.signal });
    reading.signal.addEventListener("abort", () => {
      for (const each of unfollow) each();
      if (this.#reading === reading) this.#show("idle");
    });
    logInfo("QAConversationMessageAudioMixin", `playMessageAudio start: ${itemId}`);
    this.#show("transform2Speech", itemId);
    const speech = {
      itemId,
      text: replaceArtifacts(words, ({ name }) => name),
      voice: readAloudVoiceFor(chat),
      isKept: !conversation.isIncognito,
      element: soundInTap(),
      signal: reading.signal,
      onSound: () => this.#show("playing", itemId),
    };
    // A failed import ends up in the same `catch` as a failed reading. `stop` runs in either case,
    // so the subscriptions are released after a normal end, too.
    import("./readText")
      .then(({ readText }) => readText(speech))
      .catch((error) => {
        logError("ReadAloud", "The text can't be read.", error);
        showToast(networkErrorText(), { type: "error" });
      })
      .finally(stop);
  }

  #show(state: MessageAudioState, itemId?: string): void {
    this.state = state;
    this.itemId = itemId;
    this.notifyListenersSafely();
  }
}
