import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { isLost } from "../../foundation/requests/RequestError";
import type { GenerationHistoryItem } from "./GenerationRecord";
import { getHistoryList } from "./imageToolsRequests";

const limit = 20;
/** So many runs are looked through. What is older is opened from the history itself. */
const mostRuns = 1000;
/** How long to wait after a question without an answer, in ms. */
const patience = 3000;
/** A service that refuses so often has no answer. */
const mostRefusals = 3;

/** What the service has under the app's name for a run. Lost questions are asked again when the network is back. */
export async function findInHistory(
  taskUid: string,
  lifetime: AbortSignal,
  attempts = Number.POSITIVE_INFINITY,
): Promise<GenerationHistoryItem | undefined> {
  let [lost, refused] = [0, 0];
  for (let offset = 0; offset < mostRuns && !lifetime.aborted; ) {
    const reply = await getHistoryList({ category: "all", limit, offset });
    if (reply.error !== undefined) {
      if (isLost(reply.error)) lost += 1;
      else refused += 1;
      if (lost === attempts || refused === mostRefusals) return undefined;
      await untilNextQuestion(patience, lifetime);
    } else {
      const items = reply.data ?? [];
      const found = items.find(({ createInfo }) => createInfo?.taskUid === taskUid);
      if (found || items.length < limit) return found;
      offset += limit;
    }
  }
  return undefined;
}
