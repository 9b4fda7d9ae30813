import { forgetUnsentTexts } from "../data/UnsentText";
import { logError } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import type { LongId } from "../foundation/record";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { addMemoryItem, clearMemory, deleteMemoryItem, type MemoryItem, updateMemoryItem } from "./memoryRequests";

/** How many the service keeps. */
export const mostItems = 15;

/** What the assistant remembers. What the user deletes goes at once, and comes back if the service refuses. */
export class MemoryItems extends Notifier {
  readonly #reload: () => unknown;
  #told: readonly MemoryItem[] = [];
  /** Deleted, or about to be. An older answer brings none of them back. */
  readonly #deleted = new Set<LongId>();
  /** Undefined until the service has told them. */
  all: readonly MemoryItem[] | undefined;

  constructor(reload: () => unknown) {
    super();
    this.#reload = reload;
  }

  get isFull(): boolean {
    return (this.all?.length ?? 0) >= mostItems;
  }

  take(items: readonly MemoryItem[]): void {
    this.#told = items;
    this.#show();
  }

  /** Writes one anew, or a further one. Returns whether the service has taken it. */
  async save(content: string, item?: MemoryItem): Promise<boolean> {
    const reply = await (item ? updateMemoryItem({ content, itemId: item.id }) : addMemoryItem({ content }));
    if (commonHandleRespError(reply)) {
      logError("TessorMemoryViewModel", `addMemoryItem error: ${reply.error}`, reply.error);
      return false;
    }
    await this.#reload();
    return true;
  }

  remove({ id }: MemoryItem): Promise<void> {
    return this.#delete([id], () => deleteMemoryItem({ itemId: id }));
  }

  clear(): Promise<void> {
    return this.#delete(this.all?.map(({ id }) => id) ?? [], clearMemory);
  }

  async #delete(ids: readonly LongId[], send: () => ReturnType<typeof clearMemory>): Promise<void> {
    for (const id of ids) this.#deleted.add(id);
    this.#show();
    if (!commonHandleRespError(await send())) return;
    for (const id of ids) this.#deleted.delete(id);
    this.#show();
  }

  #show(): void {
    const all = this.#told.filter(({ id }) => !this.#deleted.has(id));
    this.all = all;
    void forgetUnsentTexts("memory", (memory) => !all.some(({ id }) => String(id) === memory));
    this.notifyListenersSafely();
  }
}
