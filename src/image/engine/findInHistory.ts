import { untilNextQuestion } from "../../data/requests/untilNextQuestion";
import { isLost } from "../../foundation/requests/RequestError";
import type { GenerationHistoryItem } from "./GenerationRecord";
import { getHistoryList } from "./imageToolsRequests";

const limit = 20;
/** What is older is opened from the history itself. */
const mostPages = 5;
/** How long to wait after a lost question, in ms. */
const patience = 3000;

/** What the service has under the app's name for a run. Lost questions are asked again when the network is back. */
export async function findInHistory(
  taskUid: string,
  lifetime: AbortSignal,
  attempts = Number.POSITIVE_INFINITY,
): Promise<GenerationHistoryItem | undefined> {
  let attemptsLeft = attempts;
  for (let offset = 0; offset < mostPages * limit && !lifetime.aborted; ) {
    const reply = await getHistoryList({ category: "all", limit, offset });
    if (isLost(reply.error)) {
      attemptsLeft -= 1;
      if (attemptsLeft === 0) return undefined;
      await untilNextQuestion(patience, lifetime);
    } else {
      const items = reply.data?.historyList ?? [];
      const found = items.find(({ createInfo }) => createInfo?.taskUid === taskUid);
      if (found || items.length < limit) return found;
      offset += limit;
    }
  }
  return undefined;
}
