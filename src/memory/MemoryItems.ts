import { forgetUnsentTexts } from "../data/UnsentText";
import { logError } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import type { LongId } from "../foundation/record";
import type { ApiResult } from "../foundation/requests/ApiResult";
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

  /**
   * Writes one anew, or a further one. If another device has deleted it, its new words become a further one. Returns
   * whether the service has taken them.
   */
  async save(content: string, item?: MemoryItem): Promise<boolean> {
    const isThere = this.all?.some(({ id }) => id === item?.id);
    const reply = await (item && isThere ? updateMemoryItem({ content, itemId: item.id }) : addMemoryItem({ content }));
    const hasFailed = commonHandleRespError(reply);
    if (hasFailed) logError("TessorMemoryViewModel", `addMemoryItem error: ${reply.error}`, reply.error);
    if (isAnswered(reply)) await this.#reload();
    return !hasFailed;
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
    const reply = await send();
    if (!commonHandleRespError(reply)) return;
    if (isAnswered(reply)) await this.#reload();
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

/** What the service refuses may be gone already: then the list that the user sees is old. */
const isAnswered = ({ code }: ApiResult<unknown>) => code >= 0;
