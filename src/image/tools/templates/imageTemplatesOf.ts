import { WorkflowTemplateEnum } from "../../../data/records/config/generationOptions";
import type { ImageToolHomePageConfig, ImageToolTemplate } from "../../../data/records/config/ImageToolHomePageConfig";
import { isInactiveMode } from "../../../foundation/remoteConfig/isInactiveMode";
import { canFollow, targetOfTemplate } from "../../../generation/tools/Target";

/** The templates that are shown: those that lead somewhere and, in the restrained mode, touch neither faces nor marks. */
export function imageTemplatesOf(config: ImageToolHomePageConfig | undefined): readonly ImageToolTemplate[] {
  const templates = config?.imageToolTemplates?.filter((template) => canFollow(targetOfTemplate(template))) ?? [];
  if (!isInactiveMode()) return templates;
  return templates.filter(
    ({ createInfo, payload }) =>
      createInfo?.workflowParam?.template !== WorkflowTemplateEnum.removeWaterMark &&
      !payload?.template.includes("face"),
  );
}
