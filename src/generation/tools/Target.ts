import { GenerationCreateInfo } from "../../data/records/config/GenerationCreateInfo";
import type { ImageToolTemplate } from "../../data/records/config/ImageToolHomePageConfig";
import type { MediaPopupConfig } from "../../data/records/config/MediaPopupConfig";
import { JumpTypeEnum } from "../../foundation/enumerations";
import type { OpenEnumValue } from "../../foundation/record";
import { services } from "../../foundation/services";

/** Where something leads that the service offers: to a page of the app, or of the web. */
export interface Target {
  readonly link: string;
  readonly type: OpenEnumValue<typeof JumpTypeEnum> | undefined;
}

const creations: readonly string[] = ["text_to_image", "text_to_video", "image_to_video", "workflow"];

export function targetOfTemplate({ createInfo, jumpLink = "", jumpType }: ImageToolTemplate): Target | undefined {
  if (createInfo && creations.includes(createInfo.taskType)) return creationTarget(createInfo);
  return { link: jumpLink, type: jumpType };
}

export function targetOfPopup({ createInfo, jumpLink = "", jumpLinkType }: MediaPopupConfig): Target | undefined {
  if (createInfo && jumpLink.includes("quick_app")) return creationTarget(createInfo);
  return { link: jumpLink, type: jumpLinkType };
}

/** The page that makes a picture or a film, or changes a photo, filled in. */
function creationTarget(info: GenerationCreateInfo): Target | undefined {
  const { taskType, workflowParam } = info;
  if (!taskType) return undefined;
  const inApp = (path: string, query: Record<string, string>): Target => ({
    link: `${path}?${new URLSearchParams(query)}`,
    type: JumpTypeEnum.inApp,
  });
  const payload = JSON.stringify(GenerationCreateInfo.write(info));
  if (taskType === "text_to_image") return inApp("/ai_image", { payload });
  if (taskType === "text_to_video" || taskType === "image_to_video") return inApp("/ai_video", { payload });
  return workflowParam && inApp("/image_workflow", { template: workflowParam.template });
}

/** Call it right in the tap, since some targets begin with the choice of a photo. */
export function follow(target: Target | undefined): void {
  if (target) void services.deepLinkRouter.route(target.link, target.type);
}
