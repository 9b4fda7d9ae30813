import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";

/** An entry without a link is shown as the service sends it: it only does nothing. */
export function canOpen({ jumpLink, jumpType }: Pick<ToolEntry, "jumpLink" | "jumpType">): boolean {
  return !jumpLink || !jumpType || services.deepLinkRouter.canOpen(jumpLink, jumpType);
}
