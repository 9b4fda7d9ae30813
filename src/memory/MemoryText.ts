import { logInfo } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { lifeCycle } from "../platform/lifeCycle";
import { commonHandleRespError } from "../ui/commonHandleRespError";

/** How long the user pauses before the text is saved, in ms. */
const pause = 500;

interface MemoryTextOptions {
  /** Where the device keeps what the service doesn't have yet. */
  readonly draft: "memoryInstructionDraft" | "memoryResponseDraft";
  readonly send: (text: string) => Promise<ApiResult<undefined>>;
}

/**
 * A text that the user writes for the assistant. It is saved as they pause. One save is under way at a time, so that a
 * slow older one can't win over the latest.
 */
export class MemoryText extends Notifier {
  readonly #options: MemoryTextOptions;
  /** As the service has it. Undefined until it has told. */
  saved: string | undefined;
  /** What was written since. */
  draft: string | undefined;
  /** When the service last took a change, in ms since the epoch. */
  changedAt: number | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isSending = false;
  /** An answer to what was asked before this time may hold an older text. */
  #settledAt = Number.NEGATIVE_INFINITY;

  constructor(options: MemoryTextOptions) {
    super();
    this.#options = options;
    this.draft = readSetting(options.draft);
    // Leaving the app right after the last letter saves at once.
    this.onDispose(lifeCycle.state.subscribe((state) => state !== "resumed" && this.#timer && this.save()));
  }

  /** Undefined while nobody knows it. */
  get text(): string | undefined {
    return this.saved === undefined ? undefined : (this.draft ?? this.saved);
  }

  write(text: string): void {
    this.#setDraft(text);
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.save(), pause);
  }

  /** The service has told what it had when it was asked. What an earlier run of the app couldn't save is saved now. */
  take(saved: string, changedAt: number | undefined, askedAt: number): void {
    if (this.#isSending || askedAt < this.#settledAt) return;
    this.saved = saved;
    this.changedAt = changedAt;
    this.notifyListenersSafely();
    if (this.draft !== undefined && !this.#timer) void this.save();
  }

  async save(): Promise<void> {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    if (this.#isSending) return;
    this.#isSending = true;
    let isTaken = true;
    while (isTaken && this.draft !== undefined && !this.#timer && !this.disposed) {
      const sent = this.draft;
      isTaken = !commonHandleRespError(await this.#options.send(sent));
      this.#settledAt = performance.now();
      if (!isTaken || this.disposed) break;
      logInfo("TessorMemoryViewModel", `setMemory success: ${this.#options.draft}`);
      this.saved = sent;
      this.changedAt = Date.now();
      this.#setDraft(this.draft === sent ? undefined : this.draft);
    }
    this.#isSending = false;
  }

  override dispose(): void {
    clearTimeout(this.#timer);
    super.dispose();
  }

  #setDraft(draft: string | undefined): void {
    this.draft = draft;
    void writeSetting(this.#options.draft, draft);
    this.notifyListenersSafely();
  }
}
