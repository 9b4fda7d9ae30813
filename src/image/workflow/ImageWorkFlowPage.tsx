/*
 * Draws the page for one template from the state of its view model: the photo inputs, a wait for a
 * task, or a run with its progress, failure or pictures. Each part subscribes with `useNotifier`
 * to just the values it shows and sends taps back to the same view model, so no part keeps state
 * of its own. The content and the bar at the bottom pick their form separately, from `task`,
 * `awaitsTask`, `isRunning` and `isFinished`, and have to agree on them.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { AwaitedResult } from "../../generation/create/AwaitedResult";
import { GenerationAppBar } from "../../generation/create/GenerationAppBar";
import { GenerationFailureCard } from "../../generation/create/GenerationFailureCard";
import { GenerationProgressCard } from "../../generation/create/GenerationProgressCard";
import type { ImageGenerationTask } from "../../generation/engine/ImageGenerationTask";
import { openGenerationHistory } from "../../generation/history/openGenerationHistory";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { useBackHandler } from "../../ui/pages/usePage";
import { GenerationPromptInput } from "../create/GenerationPromptInput";
import { ResultPictures } from "../results/ResultPictures";
import styles from "./ImageWorkFlowPage.module.css";
import { ImageWorkFlowViewModel } from "./ImageWorkFlowViewModel";
import { PhotoTile } from "./PhotoTile";

/**
 * Builds the view model from the route's parameters; the page below receives it as its `model`
 * prop.
 */
export const model = (parameters: ParametersOf<"/image_workflow">) => new ImageWorkFlowViewModel(parameters);

interface PartProps {
  page: ImageWorkFlowViewModel;
}

/** Makes something new of the user's photos by a template. "Back" leads from the result to the photos. */
export default function ImageWorkFlowPage({ model: page }: PageProps<"/image_workflow", ImageWorkFlowViewModel>) {
  const text = useTexts();
  const task = useNotifier(page, ({ task }) => task);
  const awaitsTask = useNotifier(page, ({ awaitsTask }) => awaitsTask);
  // Selects a boolean instead of the record, because the bar only needs to know whether there is
  // something to save.
  const isCompleted = useNotifier(page, ({ completedRecord }) => completedRecord !== undefined);
  const isDownloading = useNotifier(page, ({ isDownloading }) => isDownloading);
  // The answer of `goBack` goes on to the handler: true means that the step back was made inside
  // the page.
  useBackHandler(() => page.goBack());
  // Download and menu get no handler until there is a completed record, since both work on its
  // pictures.
  const bar = (
    <GenerationAppBar
      title={text("imageGeneration")}
      onHistory={() => openGenerationHistory("image")}
      downloading={isDownloading}
      onDownload={isCompleted ? () => page.saveResults() : undefined}
      onMenu={isCompleted ? () => page.openResultMenu() : undefined}
    />
  );
  // A task wins over the wait, and the inputs come last. When `goBack` takes the task away, this
  // falls through to `Inputs`, which still finds the photos in `config`.
  return (
    <AppPageFrame top={bar}>
      <div className={styles.content}>
        {task ? <Result page={page} task={task} /> : awaitsTask ? <AwaitedResult /> : <Inputs page={page} />}
      </div>
      <div className={styles.bottom} data-lower-bar>
        <BottomBar page={page} />
      </div>
    </AppPageFrame>
  );
}

function Inputs({ page }: PartProps) {
  const text = useTexts();
  const { imageAttachment, templateAttachment } = useNotifier(page, ({ config }) => config);
  // False as long as the list of workflows isn't loaded, so the second tile can appear after the
  // first one is already on the screen.
  const takesTwo = useNotifier(page, ({ extraImageRequired }) => extraImageRequired);
  // May be undefined or empty; `||` below then falls back to the general label, which depends on
  // whether a photo is there.
  const secondName = useNotifier(page, ({ extraImageName }) => extraImageName);
  const photo = (
    <PhotoTile
      label={text(imageAttachment ? "originalImage" : "selectOriginalImage")}
      photo={imageAttachment}
      onPick={() => page.pickPhoto("imageAttachment")}
    />
  );
  // The same tile serves both layouts; swap button and second tile join it only for templates that
  // need two photos.
  if (!takesTwo) return photo;
  return (
    <>
      {photo}
      <SizedAssetIcon
        className={styles.swap}
        name="v5/line/swap"
        ariaLabel={text("swapImages")}
        iconSize={24}
        boxSize={44}
        onTap={() => page.swapImages()}
      />
      <PhotoTile
        label={secondName || text(templateAttachment ? "referenceImage" : "uploadReferenceImage")}
        photo={templateAttachment}
        onPick={() => page.pickPhoto("templateAttachment")}
      />
    </>
  );
}

/**
 * Follows the state of the task itself, while the shape of the box comes from the page. The photo
 * is that of the task's own arguments, so it belongs to the run whose pictures are shown.
 */
function Result({ page, task }: PartProps & { task: ImageGenerationTask }) {
  const { args, status, expectedTime, startedAt } = useNotifier(task.state);
  const aspectRatio = useNotifier(page, ({ aspectRatio }) => aspectRatio);
  if (status.kind === "completed") {
    return <ResultPictures record={status.result} photo={args.config.imageAttachment} aspectRatio={aspectRatio} />;
  }
  if (status.kind === "failed") {
    // A retry takes the same way as the button at the bottom: `generate` checks the inputs again
    // and starts a new task from the page's `config`.
    return <GenerationFailureCard failure={status} aspectRatio={aspectRatio} onRetry={() => page.generate()} />;
  }
  // Whatever is neither completed nor failed counts as under way.
  return <GenerationProgressCard aspectRatio={aspectRatio} expectedTime={expectedTime} startedAt={startedAt} />;
}

/**
 * Shows nothing during a run, the prompt field while a template that needs words is being filled
 * in, and otherwise one button. After a run even such a template gets the button, which repeats
 * the run with the same words; the field returns with the step back to the inputs.
 */
function BottomBar({ page }: PartProps) {
  const text = useTexts();
  // Waiting for a task counts as running here, so that no second run can be started from the bar
  // in the meantime.
  const isRunning = useNotifier(page, ({ isRunning, awaitsTask }) => isRunning || awaitsTask);
  const isFinished = useNotifier(page, ({ isFinished }) => isFinished);
  const canGenerate = useNotifier(page, ({ canGenerate }) => canGenerate);
  const takesWords = useNotifier(page, ({ promptRequired }) => promptRequired);
  const prompt = useNotifier(page, ({ config }) => config.prompt ?? "");
  if (isRunning) return null;
  if (takesWords && !isFinished) {
    return (
      <GenerationPromptInput
        text={prompt}
        onChange={(prompt) => page.setPrompt(prompt)}
        hint={text("describePoses")}
        sendEnabled={canGenerate}
        onSend={() => page.generate()}
      />
    );
  }
  return (
    <AppPillButton
      label={text(isFinished ? "regenerateImage" : "generateImageButton")}
      size="large"
      width="100%"
      disabled={!canGenerate}
      onTap={() => page.generate()}
    />
  );
}
