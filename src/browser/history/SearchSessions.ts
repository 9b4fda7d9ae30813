import { Notifier } from "../../foundation/Notifier";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { RefreshController } from "../../ui/controls/lists/RefreshController";
import { clearAllSessions, deleteSession, listSessions, type SearchSession } from "./searchSessionsApi";

const limit = 20;

/** The user's searches as the service lists them, 20 at a time. They stay for the next look at them. */
export class SearchSessions extends Notifier {
  readonly paging = new RefreshController();
  /** Undefined until the service has answered. */
  rows: readonly SearchSession[] | undefined;
  hasFailed = false;
  readonly #onRemoved: (taskId?: string) => void;
  /** What was asked for before it counts no more. */
  #beginnings = 0;

  /** `onRemoved` hears of runs of the search agent that are gone, without an id of all. */
  constructor(onRemoved: (taskId?: string) => void) {
    super();
    this.#onRemoved = onRemoved;
  }

  /** From the newest on. */
  async reload(): Promise<void> {
    const isWhole = await this.#load(0);
    // The list has become shorter meanwhile. Where the service tells no number it stays like this.
    if (isWhole === false) await this.#load(0);
  }

  async loadMore(): Promise<void> {
    if ((await this.#load(this.rows?.length ?? 0)) === false) await this.#load(0);
  }

  async remove(session: SearchSession): Promise<void> {
    const id = idOf(session);
    if (!id || commonHandleRespError(await deleteSession({ sessionId: id })) || this.disposed) return;
    if (session.oldVersion) this.#onRemoved(session.oldVersionConvId);
    this.rows = this.rows?.filter((row) => idOf(row) !== id);
    this.notifyListenersSafely();
    await this.reload();
  }

  /** Without a word, for a search that nobody is to find here. Answers false when the service can't be reached. */
  async forget(sessionId: string): Promise<boolean> {
    const { code } = await deleteSession({ sessionId });
    if (this.#beginnings && !this.disposed) void this.reload();
    return code >= 0;
  }

  /** Answers whether the service has done it. */
  async clear(): Promise<boolean> {
    if (commonHandleRespError(await clearAllSessions()) || this.disposed) return false;
    this.#onRemoved();
    this.rows = [];
    this.notifyListenersSafely();
    await this.reload();
    return true;
  }

  /** Answers false when more is held than the service has. */
  async #load(offset: number): Promise<boolean | undefined> {
    const beginning = offset === 0 ? ++this.#beginnings : this.#beginnings;
    const reply = await listSessions({ limit, offset });
    if (this.disposed || beginning !== this.#beginnings) return undefined;
    const hasFailed = commonHandleRespError(reply, false);
    this.hasFailed = hasFailed;
    if (hasFailed) {
      if (offset === 0) this.paging.refreshFailed();
      this.paging.loadFailed();
      this.notifyListenersSafely();
      return undefined;
    }
    const { sessions = [], total = 0 } = reply.data;
    const before = offset === 0 ? [] : (this.rows ?? []);
    const known = new Set(before.map(idOf));
    this.rows = [...before, ...sessions.filter((session) => !known.has(idOf(session)))];
    if (offset === 0) this.paging.refreshCompleted();
    if (offset + sessions.length < total && sessions.length > 0) this.paging.loadComplete();
    else this.paging.loadNoData();
    this.notifyListenersSafely();
    return total >= this.rows.length;
  }
}

export const idOf = ({ uid, oldVersionConvId }: SearchSession) => uid ?? oldVersionConvId;
