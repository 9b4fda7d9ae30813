import { countRefusals } from "../../data/requests/countRefusals";
import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { UnsentText } from "../../data/UnsentText";
import type { GenerationHistoryItem } from "./GenerationRecord";
import { getHistoryList, type HistoryPage } from "./imageToolsRequests";

const limit = 20;
/** How many runs are looked through. What is older is opened from the history itself. */
const mostRuns = 1000;
/** How long to wait after a request that has failed, in ms. */
const patience = 3000;
/** A run that the service doesn't list after this many requests has never reached it. */
const mostSearches = 5;

const runNamed = (taskUid: string, page: HistoryPage | undefined) =>
  page?.runs.find(({ createInfo }) => createInfo?.taskUid === taskUid);

/** What the service has under the app's name for a run. Lost requests are made again when the network is back. */
export async function findInHistory(
  taskUid: string,
  lifetime: AbortSignal,
): Promise<GenerationHistoryItem | undefined> {
  const isRefused = countRefusals();
  /** The first run of the page before. Where it comes again the service has no more. */
  let former: string | undefined;
  for (let offset = 0; offset < mostRuns && !lifetime.aborted; ) {
    const reply = await getHistoryList({ category: "all", limit, offset });
    if (reply.error !== undefined) {
      if (isRefused(reply.error)) return undefined;
      await untilNextQuestion(patience, lifetime);
    } else {
      const { runs, count } = reply.data!;
      const found = runNamed(taskUid, reply.data);
      const isRepeated = former !== undefined && runs[0]?.id === former;
      if (found || count === 0 || isRepeated) return found;
      former = runs[0]?.id;
      offset += count;
    }
  }
  return undefined;
}

/** True while the service is asked to begin a run, also after a reload: that loses only the answer. */
export const unansweredRun = (taskUid: string) => new UnsentText(`run ${taskUid}`, false);

/** As `findInHistory`, for a run that was asked for just now: the service may still be about to begin. */
export async function findNewRun(taskUid: string, lifetime: AbortSignal): Promise<GenerationHistoryItem | undefined> {
  for (let search = 1; !lifetime.aborted; search++) {
    const { data } = await getHistoryList({ category: "all", limit, offset: 0 });
    const found = runNamed(taskUid, data);
    if (found || search === mostSearches) return found;
    await untilNextQuestion(patience, lifetime);
  }
  return undefined;
}
