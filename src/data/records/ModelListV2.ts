import { list, optional, type RecordOf, record, text } from "../../foundation/record";
import { ModelInfo } from "./ModelInfo";

/** Models in the groups under which they are shown. */
export const ModelListV2 = record("ModelListV2", {
  advance: optional(list(ModelInfo)),
  basic: optional(list(ModelInfo)),
  inference: optional(list(ModelInfo)),
});
export type ModelListV2 = RecordOf<typeof ModelListV2>;

/** The same groups, each with its models' keys. */
export const ModelKeyGroups = record("ModelKeyGroups", {
  advance: optional(list(text)),
  basic: optional(list(text)),
  inference: optional(list(text)),
});
export type ModelKeyGroups = RecordOf<typeof ModelKeyGroups>;

/** All models in the order in which they are searched. */
export function flattenModelGroups({ advance = [], inference = [], basic = [] }: ModelListV2): readonly ModelInfo[] {
  return [...advance, ...inference, ...basic];
}
