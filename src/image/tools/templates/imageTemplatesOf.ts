import { WorkflowTemplateEnum } from "../../../data/records/config/generationOptions";
import type { ImageToolHomePageConfig, ImageToolTemplate } from "../../../data/records/config/ImageToolHomePageConfig";
import { isInactiveMode } from "../../../foundation/remoteConfig/isInactiveMode";

/** The templates that are shown: in the restrained mode only those that touch neither faces nor marks. */
export function imageTemplatesOf(config: ImageToolHomePageConfig | undefined): readonly ImageToolTemplate[] {
  const templates = config?.imageToolTemplates ?? [];
  if (!isInactiveMode()) return templates;
  return templates.filter(
    ({ createInfo, payload }) =>
      createInfo?.workflowParam?.template !== WorkflowTemplateEnum.removeWaterMark &&
      !payload?.template.includes("face"),
  );
}
