import type { ApiFailure } from "../../foundation/requests/ApiResult";
import { SearchSessions } from "../history/SearchSessions";
import { SearchAgent } from "./SearchAgent";

/** The account's runs of the search agent and its list of searches, as long as the app is open. */
export class SearchQueryService {
  readonly sessions = new SearchSessions((taskId) => this.#forget(taskId));
  readonly #agents = new Map<string, SearchAgent>();

  cachedAgent(taskId: string, isShared = false): SearchAgent | undefined {
    return this.#agents.get(keyOf(taskId, isShared));
  }

  /** One that was opened before is there at once, as far as it has come by now. */
  async openTask(taskId: string, isShared = false): Promise<SearchAgent | ApiFailure> {
    const known = this.cachedAgent(taskId, isShared);
    if (known) return known;
    const agent = new SearchAgent(taskId, isShared);
    const failure = await agent.read();
    if (failure) return failure;
    const other = this.cachedAgent(taskId, isShared); // opened twice at once
    if (!other) this.#agents.set(keyOf(taskId, isShared), agent);
    return other ?? agent;
  }

  dispose(): void {
    this.sessions.dispose();
    for (const agent of this.#agents.values()) agent.dispose();
    this.#agents.clear();
  }

  /** Ends and forgets the user's own run with this id, or all of them without an id. */
  #forget(taskId?: string): void {
    for (const [key, agent] of this.#agents) {
      if (agent.isShared || (taskId !== undefined && agent.taskId !== taskId)) continue;
      agent.delete();
      this.#agents.delete(key);
    }
  }
}

const keyOf = (taskId: string, isShared: boolean) => `${isShared ? "shared" : "own"} ${taskId}`;
