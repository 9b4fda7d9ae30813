import { JumpTypeEnum } from "../../../foundation/enumerations";
import type { OpenEnumValue } from "../../../foundation/record";

type JumpType = OpenEnumValue<typeof JumpTypeEnum>;

/** What the explore page opens stays inside the app. */
export function inAppType<Type extends JumpType | undefined>(type: Type): Type | JumpType {
  return type === JumpTypeEnum.browser ? JumpTypeEnum.innerBrowser : type;
}
