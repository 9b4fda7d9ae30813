import { taskIdOf } from "../../ui/web/searchAddresses";

/** What was asked in a run of the search agent. */
export function pageQueryOf(address: string): string | undefined {
  return taskIdOf(address) === undefined ? undefined : (new URL(address).searchParams.get("q") ?? undefined);
}
