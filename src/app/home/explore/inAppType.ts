import { JumpTypeEnum } from "../../../foundation/enumerations";
import type { OpenEnumValue } from "../../../foundation/record";

type JumpType = OpenEnumValue<typeof JumpTypeEnum>;

/** How the explore tab opens a link: as the service says, but web pages never outside the app. */
export function inAppType<Type extends JumpType | undefined>(type: Type): Type | JumpType {
  return type === JumpTypeEnum.browser ? JumpTypeEnum.innerBrowser : type;
}
