import { services } from "../../foundation/services";
import { isSharedSearchLink, taskIdOf } from "../../ui/web/searchAddresses";

/** What was asked in a run of the search agent: its title as soon as the run is known, now or before a restart. */
export function pageQueryOf(address: string, titleBefore = ""): string | undefined {
  const taskId = taskIdOf(address);
  if (taskId === undefined) return undefined;
  const title = services.searchQueryService.cachedAgent(taskId, isSharedSearchLink(address))?.title;
  return title || titleBefore || (new URL(address).searchParams.get("q") ?? undefined);
}
