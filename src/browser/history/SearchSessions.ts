import { forgetUnsentTexts } from "../../data/UnsentText";
import { isUnknown } from "../../foundation/requests/isUnknown";
import { isLost } from "../../foundation/requests/RequestError";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { type ServicePage, ServicePages } from "../../ui/controls/lists/ServicePages";
import { taskMessageList } from "../agent/searchAgentApi";
import { clearAllSessions, deleteSession, listSessions, type SearchSession } from "./searchSessionsApi";

const limit = 20;

/** The user's searches. They stay for the next look at them. */
export class SearchSessions extends ServicePages<SearchSession> {
  readonly #onRemoved: (taskId?: string) => void;

  /** `onRemoved` hears of runs of the search agent that are gone, without an id of all. */
  constructor(onRemoved: (taskId?: string) => void) {
    super({ load: listSearches, keyOf: idOf, onPage: () => void this.#forgetDrafts() });
    this.#onRemoved = onRemoved;
  }

  async remove(session: SearchSession): Promise<void> {
    const id = idOf(session);
    if (!id) return;
    const isRefused = commonHandleRespError(await deleteSession({ sessionId: id }));
    if (this.disposed) return;
    if (!isRefused) {
      if (session.oldVersion) this.#onRemoved(session.oldVersionConvId);
      this.change((this.rows ?? []).filter((row) => idOf(row) !== id));
    }
    void this.refresh(); // a refused one may be gone
  }

  /** Without a word, for a search that nobody is to find here. Returns false when the service can't be reached. */
  async forget(sessionId: string): Promise<boolean> {
    const { code, error } = await deleteSession({ sessionId });
    if (this.rows && !this.disposed) void this.refresh();
    return code >= 0 && !isLost(error);
  }

  async clearAll(): Promise<void> {
    const isRefused = commonHandleRespError(await clearAllSessions());
    if (this.disposed) return;
    if (!isRefused) {
      this.#onRemoved();
      this.change([]);
    }
    void this.refresh();
  }

  /** What was typed below a run goes with it, whoever deletes it. One that isn't listed may be on a further page. */
  #forgetDrafts(): Promise<void> {
    const isListed = (id: string) => this.rows?.some(({ oldVersionConvId }) => oldVersionConvId === id);
    return forgetUnsentTexts(
      "search",
      async (taskId) => !isListed(taskId) && isUnknown(await taskMessageList({ taskId })),
    );
  }
}

export const idOf = ({ uid, oldVersionConvId }: SearchSession) => uid ?? oldVersionConvId;

/** Without a total there is one page. */
async function listSearches(offset: number): Promise<ServicePage<SearchSession> | undefined> {
  const reply = await listSessions({ limit, offset });
  if (commonHandleRespError(reply, false)) return undefined;
  const { sessions: rows = [], sentCount, total } = reply.data;
  const end = offset + sentCount;
  return { rows, total, next: sentCount > 0 && end < (total ?? 0) ? end : undefined };
}
