/*
 * Asks the service to translate or explain some words and gathers the streamed answer for a view
 * that listens. Creating the object sends the first request; a retry or another language sends a
 * new one through the same method. The stream held by the object decides which answer counts: a
 * loop that finds another one there, or none, stops without touching the result.
 */
import { ChatStreamItem, isLastItem } from "../../chat/replies/ChatStreamItem";
import { newTask } from "../../chat/replies/newTask";
import { clientLocale, clientLocales } from "../../foundation/device/clientLocale";
import { logError } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import { writeSetting } from "../../foundation/storage/readSetting";
import { networkErrorText, text } from "../../l10n/texts";
import { sourceLanguage, targetLanguage } from "../translation/translationLanguages";
import type { QuickAction } from "./QuickActions";

/** Nobody waits longer for a few words, in ms. */
const longestSilence = 30_000;

/** What the service says about some words. */
export class QuickActionResult extends Notifier {
  readonly action: Exclude<QuickAction, "search">;
  readonly selected: string;
  result = "";
  state: "loading" | "writing" | "failed" = "loading";
  /**
   * The stream whose items may still change the result, or undefined after dispose.
   */
  #stream: ChatStream<ChatStreamItem> | undefined;

  constructor(action: Exclude<QuickAction, "search">, selected: string) {
    super();
    this.action = action;
    this.selected = selected;
    void this.ask();
  }

  /** Asks, or asks anew. Only the newest answer counts. */
  async ask(): Promise<void> {
    // Cancelling alone isn't relied on: an item of the old stream may still come through, and the
    // comparison in the loop drops it.
    this.#stream?.cancel();
    const { streamingApiClient } = services;
    const options = { longestSilence };
    const stream = streamingApiClient.streamRequest("/generate/gen", this.#request(), ChatStreamItem.read, options);
    this.#stream = stream;
    // Empties the text before the first item, so that a new answer isn't appended to the former
    // one.
    this.#show("", "loading");
    for await (const { item, error } of stream) {
      if (stream !== this.#stream) return;
      // Items carry pieces of text: "Hel" and then "lo" make "Hello". An error, in place of an
      // item or within it, replaces what has been gathered so far by the error text.
      if (item && !item.error) this.#show(this.result + item.text, "writing");
      else {
        logError("message", "StreamingMessageNotifier get error", error ?? item?.error?.msg);
        this.#show(networkErrorText(), "failed");
        return;
      }
      // The last item's text has been added by now. Leaving here keeps an error that follows on
      // the open connection from spoiling the answer.
      if (isLastItem(item)) break;
    }
    // A stream that ends without any text counts as failed. One that ends early after some text
    // keeps that text.
    if (stream === this.#stream && !this.result) this.#show(networkErrorText(), "failed");
  }

  /**
   * The language isn't handed to ask: the request looks it up through targetLanguage each time it
   * is built.
   */
  changeLanguage(language: string): void {
    void writeSetting("targetLanguage", language);
    void this.ask();
  }

  override dispose(): void {
    this.#stream?.cancel();
    // With no stream here, a loop that is still running fails its comparison and returns before it
    // notifies anyone.
    this.#stream = undefined;
    super.dispose();
  }

  /**
   * Sets both fields before it notifies, so listeners don't see a new text with an old state.
   */
  #show(result: string, state: QuickActionResult["state"]): void {
    this.result = result;
    this.state = state;
    this.notifyListenersSafely();
  }

  #request(): object {
    // A locale without an entry in the table falls back to English.
    const own = clientLocales[clientLocale()] ?? "English";
    const isTranslation = this.action === "translate";
    return {
      ...newTask("quick_action"),
      language: isTranslation ? languageNameOf(sourceLanguage()) : own,
      data: {
        action_type: "selection",
        action_prompt: text(isTranslation ? "translateTextInstruction" : "clarifyTextInstruction").replace(
          "$[lang]",
          languageNameOf(targetLanguage()),
        ),
        action_lang: isTranslation ? languageNameOf(targetLanguage()) : own,
        reference: this.selected,
      },
    };
  }
}

/** In the language itself. */
export const languageNameOf = (language: string): string => clientLocales[language] ?? text("autoLabel");
