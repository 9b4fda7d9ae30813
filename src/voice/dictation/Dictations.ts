import type { VeskConversationInputViewModel } from "../../chat/input/VeskConversationInputViewModel";
import { services } from "../../foundation/services";
import { Dictation } from "./Dictation";
import { SpeechTokens } from "./SpeechTokens";

/** Begins the account's dictations, one at a time. Each belongs to the input that it was begun for. */
export class Dictations {
  readonly #tokens = new SpeechTokens();
  #latest: Dictation | undefined;

  /** Somebody speaks, or their last words are waited for. */
  get isActive(): boolean {
    return this.#latest?.disposed === false;
  }

  /** Asks for the microphone if need be, and listens. */
  async start(input: VeskConversationInputViewModel): Promise<void> {
    const isAllowed = await services.permissionHelper.checkPermissions(["microphone", "speechRecognition"]);
    if (!isAllowed || input.disposed || input.dictation) return;
    this.#latest = new Dictation(input);
    await this.#latest.start(this.#tokens);
  }

  dispose(): void {
    this.#latest?.drop();
  }
}
