import { logInfo } from "../foundation/log/logger";
import type { PageChange } from "../ui/pages/PageStack";
import type { StackEntry } from "../ui/pages/StackEntry";
import { slide } from "../ui/pages/transitions";
import { recordMemoryUsage } from "../ui/recordMemoryUsage";

/** Logs the user's way through the app, also for error reports. Only pages that slide in, as most do, are named. */
export function logPageChange({ event, page, previous }: PageChange): void {
  const name = nameOf(page);
  const before = nameOf(previous);
  recordMemoryUsage();
  logInfo("router", `${event} ${name ? `${name} ` : ""}${before ? `previous: ${before}` : ""}`);
}

function nameOf(page: StackEntry | undefined): string | undefined {
  return page?.transition === slide ? page.path : undefined;
}
