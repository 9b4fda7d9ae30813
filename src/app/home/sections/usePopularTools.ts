import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { canOpen } from "./canOpen";

/** The service's small tools, without those whose pages this version doesn't have. */
export function usePopularTools(): readonly ToolEntry[] {
  const tools = useNotifier(services.appContentConfigManager.toolListConfig)?.popularToolList ?? [];
  return tools.filter(canOpen);
}
