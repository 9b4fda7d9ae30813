import type { VideoQuickAction, VideoShowcaseItem } from "../../data/records/config/VideoPageConfig";
import { logError } from "../../foundation/log/logger";
import { pages } from "../../ui/pages/pages";

/** Shows a sample large. If the user wants the same, the page that makes it opens. Without a video nothing happens. */
export async function openSample({ videoUrl, imageUrl, payload }: VideoShowcaseItem): Promise<void> {
  if (!videoUrl) return;
  const wantsSame = await pages.push("/video_gallery_preview", { videoUrl, thumbnailUrl: imageUrl });
  if (wantsSame)
    void pages.push("/ai_video", { payload: payload && JSON.stringify(payload), openedFromHistory: false });
}

export async function openQuickAction(action: VideoQuickAction): Promise<void> {
  if (!action.videoUrl) return;
  if (action.payload?.model_type) return openSample(action);
  const item = JSON.stringify(action);
  logError("VideoTabQuickAppViewModel", `onQuickAppTapped no modelType, item=>${item}`, new Error("no modelType"));
}
