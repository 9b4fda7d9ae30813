/*
 * Draws the page that makes pictures from a prompt, while the view model holds all its state. The
 * page picks single values from the model to decide between a run, a wait and an empty state, and
 * which actions the bar offers. The result part follows the state of the current task by itself,
 * and the prompt part sends typing, photo and send taps back to the model.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { AwaitedResult } from "../../generation/create/AwaitedResult";
import { GenerationAppBar } from "../../generation/create/GenerationAppBar";
import { GenerationBody } from "../../generation/create/GenerationBody";
import { GenerationEmptyState } from "../../generation/create/GenerationEmptyState";
import { GenerationFailureCard } from "../../generation/create/GenerationFailureCard";
import { GenerationProgressCard } from "../../generation/create/GenerationProgressCard";
import type { ImageGenerationTask } from "../../generation/engine/ImageGenerationTask";
import { openGenerationHistory } from "../../generation/history/openGenerationHistory";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { ResultPictures } from "../results/ResultPictures";
import { GenerationOptions } from "./GenerationOptions";
import { GenerationPromptInput } from "./GenerationPromptInput";
import { ImageGenerationViewModel } from "./ImageGenerationViewModel";

export const model = (parameters: ParametersOf<"/ai_image">) => new ImageGenerationViewModel(parameters);

interface PartProps {
  page: ImageGenerationViewModel;
}

/** Pictures from words: the result above, what it is to be made of below. */
export default function TextToImagePage({ model: page }: PageProps<"/ai_image", ImageGenerationViewModel>) {
  const text = useTexts();
  const isCompleted = useNotifier(page, ({ completedRecord }) => completedRecord !== undefined);
  const isDownloading = useNotifier(page, ({ isDownloading }) => isDownloading);
  const task = useNotifier(page, ({ task }) => task);
  const awaitsTask = useNotifier(page, ({ awaitsTask }) => awaitsTask);
  // Download and menu get a handler only once there is a completed record; until then they are
  // undefined.
  const bar = (
    <GenerationAppBar
      title={text("imageGeneration")}
      onHistory={() => openGenerationHistory("image")}
      downloading={isDownloading}
      onDownload={isCompleted ? () => page.downloadCurrentImage() : undefined}
      onMenu={isCompleted ? () => page.openResultMenu() : undefined}
    />
  );
  // A task goes before the wait: as soon as there is one, its own state decides what is shown,
  // whatever awaitsTask says. The empty state is left for when there is neither.
  const result = task ? (
    <Result page={page} task={task} />
  ) : awaitsTask ? (
    <AwaitedResult />
  ) : (
    <GenerationEmptyState text={text("generatedImagePlaceholder")} />
  );
  return (
    <AppPageFrame top={bar}>
      <GenerationBody result={result} options={<GenerationOptions page={page} />}>
        <Prompt page={page} />
      </GenerationBody>
    </AppPageFrame>
  );
}

function Result({ page, task }: PartProps & { task: ImageGenerationTask }) {
  // Follows the task and not the page, so progress of the run redraws this part by way of its own
  // notifier.
  const { args, status, expectedTime, startedAt } = useNotifier(task.state);
  // The ratio is read from text-to-image arguments only; for other kinds it stays undefined, as it
  // does when the config has none.
  const aspectRatio = args.kind === "textToImage" ? args.config.aspectRatio?.aspectRatio : undefined;
  if (status.kind === "failed") return <GenerationFailureCard failure={status} onRetry={() => page.generate()} />;
  // Every status that is neither failed nor completed counts as progress. Past this check the
  // status is narrowed to completed, which is what makes its result readable below.
  if (status.kind !== "completed") {
    return <GenerationProgressCard aspectRatio={aspectRatio} expectedTime={expectedTime} startedAt={startedAt} />;
  }
  // The task id as key mounts the pictures anew for another run, so no view state of the former
  // run is carried over. The page in front is kept in the model, which gives it back as the first
  // page.
  return (
    <ResultPictures
      key={task.taskId}
      record={status.result}
      photo={args.config.imageAttachment}
      aspectRatio={aspectRatio}
      firstPage={page.previewPage}
      onTurn={(index) => page.setPreviewPage(index)}
    />
  );
}

function Prompt({ page }: PartProps) {
  const text = useTexts();
  const prompt = useNotifier(page, ({ prompt }) => prompt);
  const photo = useNotifier(page, ({ photo }) => photo);
  const canGenerate = useNotifier(page, ({ canGenerate }) => canGenerate);
  // Decides whether a photo can be picked at all: without support for a reference image the input
  // gets no pick handler. A photo already in the model is passed on regardless.
  const takesPhoto = useNotifier(page, ({ supportsReferenceImage }) => supportsReferenceImage);
  return (
    <GenerationPromptInput
      text={prompt}
      onChange={(prompt) => page.setPrompt(prompt)}
      hint={text("describeImage")}
      sendEnabled={canGenerate}
      onSend={() => page.generate()}
      onPickImage={takesPhoto ? () => page.pickReferenceImage() : undefined}
      referenceImage={photo}
      onRemoveImage={() => page.removeReferenceImage()}
    />
  );
}
