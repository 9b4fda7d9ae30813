import { replaceArtifacts } from "../../chat/artifacts/writtenArtifacts";
import type { ChatStreamItem } from "../../chat/replies/ChatStreamItem";
import { logError } from "../../foundation/log/logger";
import { isCancelled } from "../../foundation/requests/RequestError";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";
import { copiedReply } from "../../ui/reply/copiedReply";
import { withoutOpenMarker } from "../../ui/reply/reading/preprocessCitations";
import { AudioClient } from "../AudioClient";
import { splitAnswerBuffer } from "./splitAnswerBuffer";

/** How many parts are requested ahead. Other calls need connections, too, and the user may interrupt the answer. */
const ahead = 2;
/** Finds an artifact whose end hasn't arrived, or a last line that may begin one. */
const openArtifact = /^````artifact(?![\s\S]*\n````)|^`.*(?![\s\S])/m;

/** Turns an answer into speech while it's still being written. Yields the parts in their order. */
export class SpokenAnswer implements AsyncIterable<Blob> {
  readonly #client = new AudioClient();
  readonly #voice: string;
  readonly #signal: AbortSignal;
  #buffer = "";
  readonly #parts: string[] = [];
  readonly #sounds: Promise<Blob | undefined>[] = [];
  /** How many parts have had their turn. */
  #past = 0;
  readonly #state = new ValueStream({ count: 0, isWhole: false });
  /** A part couldn't be turned into speech, and is left out. */
  isIncomplete = false;

  constructor(voice: string, signal: AbortSignal) {
    this.#voice = voice;
    this.#signal = signal;
  }

  hear({ text, finished, partialStart }: ChatStreamItem): void {
    this.#buffer += text;
    const isWhole = finished || partialStart;
    if (!isWhole && (openArtifact.test(this.#buffer) || withoutOpenMarker(this.#buffer) !== this.#buffer)) return;
    const words = replaceArtifacts(this.#buffer, ({ name }) => name);
    const { parts, rest } = isWhole ? { parts: [words], rest: "" } : splitAnswerBuffer(words);
    this.#buffer = rest;
    this.#add(parts, finished && !partialStart);
  }

  /** The answer is complete, even if its last item never came. */
  end(): void {
    if (!this.#state.value.isWhole) this.hear({ text: "", finished: true });
  }

  async *[Symbol.asyncIterator](): AsyncGenerator<Blob> {
    for (; await this.#hasPart(this.#past); this.#past++) {
      this.#ask();
      const sound = await this.#sounds[this.#past];
      if (this.#signal.aborted) return;
      if (sound) yield sound;
    }
  }

  #add(parts: readonly string[], isWhole = false): void {
    this.#parts.push(...parts.map((part) => copiedReply(part)).filter((part) => part.trim()));
    this.#ask();
    this.#state.set({ count: this.#parts.length, isWhole });
  }

  async #hasPart(index: number): Promise<boolean> {
    await until(this.#state, () => index < this.#state.value.count || this.#state.value.isWhole, this.#signal);
    return index < this.#state.value.count && !this.#signal.aborted;
  }

  #ask(): void {
    for (const part of this.#parts.slice(this.#sounds.length, this.#past + 1 + ahead)) {
      const sound = this.#client.transformText2Audio(part, this.#voice, this.#signal);
      this.#sounds.push(
        sound.catch((error) => {
          if (isCancelled(error)) return undefined;
          logError("AudioClient", "transformText2Audio", error);
          this.isIncomplete = true;
          return undefined;
        }),
      );
    }
  }
}
