import { Notifier } from "../foundation/Notifier";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { text } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { RefreshController } from "../ui/controls/lists/RefreshController";
import { showToast } from "../ui/overlay/showToast";
import {
  acceptMemorySuggestion,
  getMemorySuggestions,
  type MemorySuggestion,
  rejectAllMemorySuggestions,
  rejectMemorySuggestion,
} from "./memoryRequests";

const pageLength = 20;

/** The changes to the memory on which the user hasn't decided, page by page. */
export class MemorySuggestions extends Notifier {
  readonly #onAccepted: () => unknown;
  readonly paging = new RefreshController();
  /** The load whose answer counts. */
  #load: { readonly offset: number } | undefined;
  /** What the user has written in the place of the service's words. */
  readonly #rewritten = new Map<number, string>();
  /** The user has just decided on them, and the service hasn't answered yet. */
  deciding: ReadonlySet<number> = new Set();
  /** Undefined until the service has told the first of them. */
  list: readonly MemorySuggestion[] | undefined;
  /** With those on further pages. */
  total = 0;
  hasFailed = false;

  constructor(onAccepted: () => unknown) {
    super();
    this.#onAccepted = onAccepted;
  }

  /** Begins anew. The present ones stay until the answer is there. */
  refresh(): Promise<void> {
    return this.#loadFrom(0);
  }

  async loadMore(): Promise<void> {
    if (!this.#load) await this.#loadFrom(this.list?.length ?? 0);
  }

  /** Gives a suggestion the user's words. They stay with it until it is decided. */
  rewrite(suggestion: MemorySuggestion, newContent: string): MemorySuggestion {
    this.#rewritten.set(suggestion.id, newContent);
    this.#show({ list: this.list?.map((each) => this.#asWritten(each)) });
    return this.#asWritten(suggestion);
  }

  async accept({ id, newContent: content }: MemorySuggestion): Promise<void> {
    const isAccepted = await this.#decide([id], () => acceptMemorySuggestion({ content, suggestionId: id }));
    if (!isAccepted) return;
    showToast(text("memoryAdded"));
    this.#onAccepted();
  }

  async reject({ id }: MemorySuggestion): Promise<void> {
    const isRejected = await this.#decide([id], () => rejectMemorySuggestion({ suggestionId: id }));
    if (isRejected) showToast(text("memoryAdoptionDeclined"));
  }

  rejectAll(): Promise<boolean> {
    return this.#decide(this.list?.map(({ id }) => id) ?? [], rejectAllMemorySuggestions, true);
  }

  /** Answers whether the service has taken the decision. */
  async #decide(ids: readonly number[], send: () => Promise<ApiResult<undefined>>, all = false): Promise<boolean> {
    if (!all && ids.some((id) => this.deciding.has(id))) return false;
    this.#show({ deciding: new Set([...this.deciding, ...ids]) });
    const reply = await send();
    const isTaken = !commonHandleRespError(reply);
    this.#show({ deciding: new Set([...this.deciding].filter((id) => !ids.includes(id))) });
    if (isTaken) {
      this.#show({
        list: this.list?.filter(({ id }) => !ids.includes(id)),
        total: all ? 0 : Math.max(0, this.total - ids.length),
      });
    }
    // A page on its way was counted with them, and who is refused knows an old list.
    if (isTaken ? this.#load : reply.code > 0) void this.#loadFrom((this.#load?.offset ?? 0) && this.list!.length);
    return isTaken;
  }

  async #loadFrom(offset: number): Promise<void> {
    const load = { offset };
    this.#load = load;
    const reply = await getMemorySuggestions({ limit: pageLength, offset, status: "pending" });
    if (this.#load !== load) return;
    this.#load = undefined;
    if (commonHandleRespError(reply, false)) {
      this.paging.loadFailed();
      this.#show({ hasFailed: true });
      return;
    }
    const { suggestions = [], total = 0 } = reply.data;
    const listed = [...(offset ? (this.list ?? []) : []), ...suggestions.map((each) => this.#asWritten(each))];
    const list = [...new Map(listed.map((suggestion) => [suggestion.id, suggestion])).values()];
    if (suggestions.length && list.length < total) this.paging.loadComplete();
    else this.paging.loadNoData();
    this.#show({ list, total, hasFailed: false });
  }

  #asWritten(suggestion: MemorySuggestion): MemorySuggestion {
    const newContent = this.#rewritten.get(suggestion.id) ?? suggestion.newContent;
    return { ...suggestion, newContent };
  }

  #show(changes: Partial<Pick<this, "deciding" | "hasFailed" | "list" | "total">>): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}
