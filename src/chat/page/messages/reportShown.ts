import { services } from "../../../foundation/services";
import type { MessageItemViewModel } from "../../MessageItemViewModel";

/** What has been reported of each message. */
const reported = new WeakMap<MessageItemViewModel, Set<string>>();

/** Reports once for each message that something is shown with it. A list draws its rows anew when they come back into view. */
export function reportShown(row: MessageItemViewModel, event: string): void {
  const events = reported.get(row) ?? new Set();
  if (events.has(event)) return;
  reported.set(row, events.add(event));
  services.eventTracker.reportEvent(event);
}
