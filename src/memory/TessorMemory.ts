import { logError, logInfo } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { readSetting, writeSetting } from "../foundation/storage/readSetting";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { MemoryItems } from "./MemoryItems";
import { MemorySuggestions } from "./MemorySuggestions";
import { MemoryText } from "./MemoryText";
import { getMemory, updateMemoryText } from "./memoryRequests";

/** What the assistant remembers about the account's owner, what they tell it, and what it wants to add. */
export class TessorMemory extends Notifier {
  /** What it should know about the user. */
  readonly instruction = new MemoryText({
    draft: "memoryInstructionDraft",
    send: (instruction) => updateMemoryText({ instruction }),
  });
  /** How it should answer. */
  readonly response = new MemoryText({
    draft: "memoryResponseDraft",
    send: async (responsePreference) => {
      const reply = await updateMemoryText({ responsePreference });
      // The service tells only the other text's time.
      if (reply.error === undefined) void writeSetting("updateTessorResponseTime", Date.now());
      return reply;
    },
  });
  readonly items = new MemoryItems(() => this.load());
  readonly suggestions = new MemorySuggestions(() => this.load());
  #latestLoad: object | undefined;
  /** The last answer was none. What came before it stays. */
  hasFailed = false;

  constructor() {
    super();
    void this.suggestions.refresh();
    // What was written last may never have reached the service.
    if ([this.instruction, this.response].some(({ draft }) => draft !== undefined)) void this.load();
  }

  /** Fetches all but the suggestions. Of several loads the last one counts. */
  async load(): Promise<void> {
    const load = {};
    this.#latestLoad = load;
    const askedAt = performance.now();
    const reply = await getMemory();
    if (load !== this.#latestLoad) return;
    this.hasFailed = commonHandleRespError(reply, this.items.all !== undefined);
    if (reply.data) {
      const { instruction = "", instructionUpdatedTime, itemList = [], responsePreference = "" } = reply.data;
      this.instruction.take(instruction, instructionUpdatedTime && instructionUpdatedTime * 1000, askedAt);
      this.response.take(responsePreference, readSetting("updateTessorResponseTime"), askedAt);
      this.items.take(itemList);
      logInfo("TessorMemoryViewModel", `getMemory success: ${itemList.length} items`);
    } else logError("TessorMemoryViewModel", `getMemory error: ${reply.error}`, reply.error);
    this.notifyListenersSafely();
  }

  /** An answer has touched the memory. */
  async refresh(): Promise<void> {
    await Promise.all([this.suggestions.refresh(), this.load()]);
  }

  override dispose(): void {
    super.dispose();
    for (const part of [this.instruction, this.response, this.items, this.suggestions]) part.dispose();
  }
}
