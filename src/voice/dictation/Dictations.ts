import type { VeskConversationInputViewModel } from "../../chat/input/VeskConversationInputViewModel";
import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { until } from "../../foundation/until";
import { Dictation } from "./Dictation";
import { SpeechTokens } from "./SpeechTokens";

/**
 * Begins the account's dictations, each for one input. Only one at a time records, while earlier ones may still wait
 * for their last words.
 */
export class Dictations {
  readonly #tokens = new SpeechTokens();
  readonly #open = new Set<Dictation>();

  /** A dictation is recording, or about to. */
  get isActive(): boolean {
    return [...this.#open].some(({ isFinishing }) => !isFinishing);
  }

  /** Asks for the microphone if necessary, and records. */
  async start(input: VeskConversationInputViewModel): Promise<void> {
    const isAllowed = await services.permissionHelper.checkPermissions(["microphone", "speechRecognition"]);
    if (!isAllowed || input.disposed || input.dictation) return;
    await this.#begin(input).start(this.#tokens);
  }

  /** Goes on with what was said for this input before a reload, or before its chat was left. */
  async resume(input: VeskConversationInputViewModel): Promise<void> {
    const { unsentQuestions } = services;
    try {
      const recogniser = await import("./SpokenWords");
      let sounds: readonly string[];
      do {
        await until(input, () => !input.dictation, input.lifetime);
        sounds = await unsentQuestions.speechFor(input);
      } while (input.dictation);
      const free = sounds.filter(recogniser.isFree);
      if (free.length && !input.disposed) await this.#begin(input).resume(recogniser, free);
    } catch (error) {
      logWarning("record", "What was said waits for the input's next opening.", error);
    }
  }

  #begin(input: VeskConversationInputViewModel): Dictation {
    const dictation = new Dictation(input);
    this.#open.add(dictation);
    dictation.onDispose(() => this.#open.delete(dictation));
    return dictation;
  }

  dispose(): void {
    for (const dictation of this.#open) dictation.drop();
  }
}
