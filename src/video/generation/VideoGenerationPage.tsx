/*
 * Puts the video page together from its view model, which holds all state. The page reads single
 * values from it and picks one view for the upper part: a running or finished task, a wait for
 * one, or a placeholder. Result then follows the task's own state from progress to a video or a
 * failure. Taps go back to the view model, which starts runs and handles finished ones.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { AwaitedResult } from "../../generation/create/AwaitedResult";
import { GenerationAppBar } from "../../generation/create/GenerationAppBar";
import { GenerationBody } from "../../generation/create/GenerationBody";
import { GenerationEmptyState } from "../../generation/create/GenerationEmptyState";
import { GenerationFailureCard } from "../../generation/create/GenerationFailureCard";
import { GenerationProgressCard } from "../../generation/create/GenerationProgressCard";
import { resultPictures } from "../../generation/engine/GenerationRecord";
import type { ImageGenerationTask } from "../../generation/engine/ImageGenerationTask";
import { openGenerationHistory } from "../../generation/history/openGenerationHistory";
import { useTexts } from "../../l10n/useTexts";
import { FailureView } from "../../ui/controls/FailureView";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { GeneratedVideo } from "./GeneratedVideo";
import { VideoGenerationViewModel } from "./VideoGenerationViewModel";
import { VideoMainInput } from "./VideoMainInput";
import { VideoPanelHeader } from "./VideoPanelHeader";

export const model = (parameters: ParametersOf<"/ai_video">) => new VideoGenerationViewModel(parameters);

/** Makes videos from words or pictures. The result is above, the input below. */
export default function VideoGenerationPage({ model: page }: PageProps<"/ai_video", VideoGenerationViewModel>) {
  const text = useTexts();
  // The app bar gets its download and menu handlers only once there is a completed record. Until
  // then both are undefined.
  const isCompleted = useNotifier(page, ({ completedRecord }) => completedRecord !== undefined);
  const isDownloading = useNotifier(page, ({ isDownloading }) => isDownloading);
  const hasNoModels = useNotifier(page, ({ hasNoModels }) => hasNoModels);
  const task = useNotifier(page, ({ task }) => task);
  const awaitsTask = useNotifier(page, ({ awaitsTask }) => awaitsTask);
  const bar = (
    <GenerationAppBar
      title={text("videoGeneration")}
      onHistory={() => openGenerationHistory("video")}
      downloading={isDownloading}
      onDownload={isCompleted ? () => page.downloadResult() : undefined}
      onMenu={isCompleted ? () => page.openResultMenu() : undefined}
    />
  );
  // A task outranks missing models: whoever has one still sees its progress or video, even if the
  // list of models can't be had.
  if (hasNoModels && !task) {
    return (
      <AppPageFrame top={bar}>
        <FailureView onRetry={page.retryModels} />
      </AppPageFrame>
    );
  }
  // The order matters: a task that is there replaces the waiting view, even if awaitsTask were
  // still true.
  const result = task ? (
    <Result page={page} task={task} />
  ) : awaitsTask ? (
    <AwaitedResult />
  ) : (
    <GenerationEmptyState text={text("generatedVideoPlaceholder")} />
  );
  return (
    <AppPageFrame top={bar}>
      <GenerationBody result={result} options={<VideoPanelHeader page={page} />}>
        <VideoMainInput page={page} />
      </GenerationBody>
    </AppPageFrame>
  );
}

function Result({ page, task }: { page: VideoGenerationViewModel; task: ImageGenerationTask }) {
  const { args, status, expectedTime, startedAt } = useNotifier(task.state);
  // Only a run from words has a chosen shape. For one from pictures this stays undefined, and
  // GeneratedVideo assumes a square until the video's metadata tells its real size.
  const aspectRatio = args.kind === "textToVideo" ? args.config.aspectRatio?.aspectRatio : undefined;
  // Trying again goes through the page's generate, as a first run does, and not through the failed
  // task.
  if (status.kind === "failed") return <GenerationFailureCard failure={status} onRetry={() => page.generate()} />;
  if (status.kind !== "completed") {
    return <GenerationProgressCard aspectRatio={aspectRatio} expectedTime={expectedTime} startedAt={startedAt} />;
  }
  // Only the first result is shown. With an empty list video is undefined, and nothing is drawn.
  const [video] = resultPictures(status.result);
  return video && <GeneratedVideo url={video.url} thumbnail={video.thumbnail} aspectRatio={aspectRatio} />;
}
