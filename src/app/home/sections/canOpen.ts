import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";

/** Whether to show an offer of the service: yes if this version can open its link, or if it has none. */
export function canOpen({ jumpLink, jumpType }: Pick<ToolEntry, "jumpLink" | "jumpType">): boolean {
  return !jumpLink || !jumpType || services.deepLinkRouter.canOpen(jumpLink, jumpType);
}
