/*
 * Combines the service's tool list with what is known of the user's first entry, and follows both,
 * so the order adapts when either changes.
 */
import type { ToolEntry } from "../../../data/records/config/ToolListConfig";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { landingTargetOf } from "../../launch/landingTargetOf";

/** The service's small tools. The one that the user came for stands first. */
export function usePopularTools(): readonly ToolEntry[] {
  const { appContentConfigManager, accountManager } = services;
  const tools = useNotifier(appContentConfigManager.toolListConfig)?.popularToolList ?? [];
  const feature = useNotifier(accountManager, ({ userInfo }) => landingTargetOf(userInfo.firstEntry)?.feature);
  // Without the check for undefined, a tool without a key would match a user without a landing
  // feature.
  const landing = tools.find(({ key }) => key !== undefined && key === feature);
  // With the tools a, b, c and the feature c this gives c, a, b. It builds a new array, so the
  // configuration's own list keeps its order.
  return landing ? [landing, ...tools.filter((tool) => tool !== landing)] : tools;
}
