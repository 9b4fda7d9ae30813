import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { isVideoRun, resultPictures, runningCode } from "../engine/GenerationRecord";
import { showGeneratedImages } from "../results/showGeneratedImages";
import type { HistoryTile } from "./historyRows";

/**
 * Leads back to the page that made it, as it was then. What needs no page opens over the whole screen. A run that has
 * failed leads there only while the app knows it: then the page says why.
 */
export async function openHistoryTile({ run, picture }: HistoryTile, wanted: AbortSignal): Promise<void> {
  const { imageGenerationTaskManager: manager } = services;
  const isDone = run.resultCode === 0;
  const hasFailed = !isDone && run.resultCode !== runningCode;
  if (hasFailed && !manager.tasks.has(run.createInfo?.taskUid ?? "")) return;
  const task = await manager.taskForHistoryItem(run);
  if (wanted.aborted) return;
  const { args } = task?.state.value ?? {};
  if (isVideoRun(run)) {
    const query = new URLSearchParams({ ...(task && { "task-id": task.taskId }), "opened-from-history": "true" });
    if (pages.has("/ai_video")) void pages.pushLocation(`/ai_video?${query}`);
  } else if (task && args?.kind === "textToImage") {
    void pages.push("/ai_image", { taskId: task.taskId, openedFromHistory: true, picture });
  } else if (task && args?.kind === "workflow" && (!isDone || takesMoreThanAPhoto(args.config.template))) {
    const { template } = args.config;
    void pages.push("/image_workflow", { template, taskId: task.taskId, openFromHistory: true });
  } else {
    const pictures = resultPictures(run);
    if (pictures.length > 0) showGeneratedImages({ pictures, first: picture });
  }
}

function takesMoreThanAPhoto(template: string): boolean {
  const { extraImageUrlConfig, promptConfig } =
    services.appContentConfigManager.findWorkflowConfig(template)?.argsOption ?? {};
  return (extraImageUrlConfig?.required || promptConfig?.required) ?? false;
}
