import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";

/** The service's small tools, without those whose pages this version doesn't have. */
export function usePopularTools(): readonly ToolEntry[] {
  const tools = useNotifier(services.appContentConfigManager.toolListConfig)?.popularToolList ?? [];
  return tools.filter(canOpen);
}

/** An entry without a link is shown as the service sends it: it only does nothing. */
export function canOpen({ jumpLink, jumpType }: Pick<ToolEntry, "jumpLink" | "jumpType">): boolean {
  return !jumpLink || !jumpType || services.deepLinkRouter.canOpen(jumpLink, jumpType);
}
