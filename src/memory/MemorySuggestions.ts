import { forgetUnsentTexts } from "../data/UnsentText";
import { logDebug } from "../foundation/log/logger";
import type { LongId } from "../foundation/record";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { isUnknown } from "../foundation/requests/isUnknown";
import { text } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { type ServicePage, ServicePages } from "../ui/controls/lists/ServicePages";
import { showToast } from "../ui/overlay/showToast";
import {
  acceptMemorySuggestion,
  addMemoryItem,
  getMemorySuggestions,
  type MemorySuggestion,
  rejectAllMemorySuggestions,
  rejectMemorySuggestion,
} from "./memoryRequests";

const limit = 20;

/** The changes to the memory on which the user hasn't decided. */
export class MemorySuggestions extends ServicePages<MemorySuggestion> {
  readonly #onAccepted: () => unknown;
  /** What the user has written in the place of the service's words. */
  readonly #rewritten = new Map<LongId, string>();
  /** The user has just decided on them, and the service hasn't answered yet. */
  deciding: ReadonlySet<LongId> = new Set();

  constructor(onAccepted: () => unknown) {
    super({ load: (offset) => this.#listFrom(offset), keyOf: ({ id }) => id });
    this.#onAccepted = onAccepted;
  }

  /** Gives a suggestion the user's words. They stay with it until it is decided. */
  rewrite(suggestion: MemorySuggestion, newContent: string): MemorySuggestion {
    this.#rewritten.set(suggestion.id, newContent);
    this.change(this.rows?.map((each) => this.#asWritten(each)));
    return this.#asWritten(suggestion);
  }

  async accept({ id, newContent: content }: MemorySuggestion): Promise<void> {
    const ownWords = this.#rewritten.get(id);
    const isAccepted = await this.#decide([id], async () => {
      const reply = await acceptMemorySuggestion({ content, suggestionId: id });
      // Another device has decided on the service's words, not on the user's.
      return isUnknown(reply) && ownWords ? addMemoryItem({ content: ownWords }) : reply;
    });
    if (!isAccepted) return;
    showToast(text("memoryAdded"));
    this.#onAccepted();
  }

  async reject({ id }: MemorySuggestion): Promise<void> {
    const isRejected = await this.#decide([id], () => rejectMemorySuggestion({ suggestionId: id }));
    if (isRejected) showToast(text("memoryAdoptionDeclined"));
  }

  rejectAll(): Promise<boolean> {
    return this.#decide(this.rows?.map(({ id }) => id) ?? [], rejectAllMemorySuggestions, true);
  }

  /** Returns whether the service has taken the decision. */
  async #decide(ids: readonly LongId[], send: () => Promise<ApiResult<undefined>>, all = false): Promise<boolean> {
    if (!all && ids.some((id) => this.deciding.has(id))) return false;
    this.#showDeciding([...this.deciding, ...ids]);
    const reply = await send();
    const isTaken = !commonHandleRespError(reply);
    this.#showDeciding([...this.deciding].filter((id) => !ids.includes(id)));
    const left = all ? [] : this.rows?.filter(({ id }) => !ids.includes(id));
    if (isTaken) {
      this.change(left, all ? this.total : ids.length);
      void forgetUnsentTexts("suggestion", (suggestion) => all || ids.some((id) => String(id) === suggestion));
    } else if (reply.code > 0) void this.refresh(); // the list that the user sees is old
    return isTaken;
  }

  /** The service needn't tell how many there are, or only with the first page: an empty page is the end. */
  async #listFrom(offset: number): Promise<ServicePage<MemorySuggestion> | undefined> {
    const reply = await getMemorySuggestions({ limit, offset, status: "pending" });
    if (commonHandleRespError(reply, false)) return undefined;
    const { suggestions = [], sentCount, total = offset > 0 ? this.total : 0 } = reply.data;
    logDebug("MemorySuggestionsMixin", `fetchMemorySuggestion: ${total}`);
    const rows = suggestions.map((each) => this.#asWritten(each));
    return { rows, total, next: sentCount > 0 ? offset + sentCount : undefined };
  }

  #asWritten(suggestion: MemorySuggestion): MemorySuggestion {
    const newContent = this.#rewritten.get(suggestion.id) ?? suggestion.newContent;
    return { ...suggestion, newContent };
  }

  #showDeciding(ids: readonly LongId[]): void {
    this.deciding = new Set(ids);
    this.notifyListenersSafely();
  }
}
