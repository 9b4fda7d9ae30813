import { type Codec, list, optional, type RecordOf, record, text } from "../../foundation/record";
import { ModelInfo } from "./ModelInfo";

function groupsOf<T>(name: string, model: Codec<T>) {
  const group = optional(list(model));
  return record(name, { advance: group, basic: group, inference: group });
}

/** Models in the groups under which they are shown. */
export const ModelListV2 = groupsOf("ModelListV2", ModelInfo);
export type ModelListV2 = RecordOf<typeof ModelListV2>;

/** The same groups, each with its models' keys. */
export const ModelKeyGroups = groupsOf("ModelKeyGroups", text);
export type ModelKeyGroups = RecordOf<typeof ModelKeyGroups>;

/** All models in the order in which they are searched. */
export function flattenModelGroups({ advance = [], inference = [], basic = [] }: ModelListV2): readonly ModelInfo[] {
  return [...advance, ...inference, ...basic];
}
