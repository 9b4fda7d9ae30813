/*
 * Draws the page where a picture follows the typed words. Typing goes to the view model, which
 * waits for a pause of 300 ms before it asks for a picture, and the parts here redraw from the
 * values they pick out of the model. The picture, the failure notice over it, the prompt and the
 * style panel are separate parts that share only that model. Keyboard and style panel take turns:
 * focusing the prompt closes the panel, and opening the panel closes the keyboard.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { AwaitedResult } from "../../generation/create/AwaitedResult";
import { GenerationBody } from "../../generation/create/GenerationBody";
import { GenerationEmptyState } from "../../generation/create/GenerationEmptyState";
import { PromptBox } from "../../generation/create/PromptBox";
import { ResultBox } from "../../generation/create/ResultBox";
import { openGenerationHistory } from "../../generation/history/openGenerationHistory";
import { shareResults } from "../../generation/results/keepResults";
import { showResultMenu } from "../../generation/results/showResultMenu";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { FailureView } from "../../ui/controls/FailureView";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { PageProps } from "../../ui/pages/routes";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { Tappable } from "../../ui/touch/Tappable";
import { closeKeyboard } from "../../ui/viewport";
import { StyleStrip } from "../create/StyleStrip";
import styles from "./RealtimeImagePage.module.css";
import { RealtimeImageViewModel } from "./RealtimeImageViewModel";

export const model = () => new RealtimeImageViewModel();

interface PartProps {
  page: RealtimeImageViewModel;
}

/** A picture that follows the words while they are typed. */
export default function RealtimeImagePage({
  model: page,
}: PageProps<"/real_time_generate_image", RealtimeImageViewModel>) {
  const text = useTexts();
  const hasPicture = useNotifier(page, ({ imageUrl }) => imageUrl !== undefined);
  // Also true after a reload while the model looks up an enlarging run that had begun before.
  const isUpscaling = useNotifier(page, ({ isUpscaling }) => isUpscaling);
  // One button with two effects: the first tap starts the enlarging run, whose result is saved
  // when it completes; once an enlarged picture exists, a tap saves that again and starts no new
  // run.
  const hd = (
    <AppPillButton
      label={text("highDefinition")}
      size="small"
      busy={isUpscaling}
      onTap={() => page.upscaleCurrentImage()}
    />
  );
  const history = () => openGenerationHistory("all");
  const actions = (
    <>
      <SizedAssetIcon name="v5/line/time" ariaLabel={text("history")} iconSize={24} boxSize={44} onTap={history} />
      {hasPicture && <span className={styles.hd}>{hd}</span>}
    </>
  );
  // Runs on pointer down, so touching the result area already puts away keyboard and panel, before
  // a tap is complete.
  const leaveInput = () => {
    closeKeyboard();
    page.showStylePanel(false);
  };
  const result = (
    <div className={styles.picture} onPointerDown={leaveInput}>
      <Picture page={page} />
      <Failure page={page} />
    </div>
  );
  return (
    <AppPageFrame top={<TopBar title={text("realtimeGeneration")} actions={actions} />}>
      <GenerationBody result={result} options={<Styles page={page} />}>
        <Prompt page={page} />
      </GenerationBody>
    </AppPageFrame>
  );
}

function Picture({ page }: PartProps) {
  const text = useTexts();
  // The enlarged picture wins over the plain one. The model clears it when a picture for newer
  // words arrives, so the two belong together.
  const url = useNotifier(page, ({ imageUrl, upscaledUrl }) => upscaledUrl ?? imageUrl);
  const isAwaited = useNotifier(page, ({ awaitsPicture }) => awaitsPicture);
  // What stands in while the shown address loads. With plain A and enlarged B, B is shown over A;
  // when C then comes for new words, C is shown over A, the plain picture before it.
  const former = useNotifier(page, ({ formerUrl, imageUrl, upscaledUrl }) => (upscaledUrl ? imageUrl : formerUrl));
  if (!url) return isAwaited ? <AwaitedResult /> : <GenerationEmptyState text={text("generatedImagePlaceholder")} />;
  const standIn = former && <NetworkImageView url={former} stretched fadeInDuration={0} />;
  // The menu is opened for the plain picture, but sharing sends the address on screen, enlarged if
  // there is one.
  const openActions = () => showResultMenu(page.imageUrl!, { share: () => shareResults([url]) });
  return (
    <ResultBox>
      <Tappable className={styles.shown} ariaLabel={text("image")} onTap={openActions}>
        <NetworkImageView url={url} stretched placeholder={standIn || undefined} fadeInDuration={200} />
      </Tappable>
    </ResultBox>
  );
}

/** Lies over the picture of older words. */
function Failure({ page }: PartProps) {
  const text = useTexts();
  // Besides a refused request, this is set after a reload when the words or style had no picture
  // yet. Retry asks again with the words of the last request, not with ones typed since.
  const hasFailed = useNotifier(page, ({ hasFailed }) => hasFailed);
  if (!hasFailed) return null;
  return (
    <div className={styles.failure} role="status">
      {text("generationFailed")}
      <TapOpacity className={styles.retry} onTap={() => page.retry()}>
        {text("retry")}
      </TapOpacity>
    </div>
  );
}

function Prompt({ page }: PartProps) {
  const text = useTexts();
  const prompt = useNotifier(page, ({ prompt }) => prompt);
  const isOpen = useNotifier(page, ({ stylePanelShown }) => stylePanelShown);
  const toggleStyles = () => {
    closeKeyboard(); // makes room for them
    page.showStylePanel(!isOpen);
  };
  return (
    <PromptBox
      text={prompt}
      onChange={(prompt) => page.setPrompt(prompt)}
      onFocus={() => page.showStylePanel(false)}
      hint={text("describeImage")}
      trailing={<SizedAssetIcon name="v5/line/colors" ariaLabel={text("style")} iconSize={24} onTap={toggleStyles} />}
    />
  );
}

function Styles({ page }: PartProps) {
  const text = useTexts();
  const isOpen = useNotifier(page, ({ stylePanelShown }) => stylePanelShown);
  const style = useNotifier(page, ({ style }) => style);
  // Read before the early return below, since hooks must run in the same order on every render,
  // with the panel open or closed.
  const { items, hasError } = useNotifier(page.styles.state);
  if (!isOpen) return null;
  // Missing fields become empty texts. A style with an empty type can still be chosen; the model
  // then sends no style with its request.
  const options = items.map(({ type = "", name = "", coverUrl = "" }) => ({
    styleType: type,
    styleName: name,
    styleThumb: coverUrl,
  }));
  // The failure view appears only when there are no styles at all. If an error comes while some
  // are there, they stay usable.
  return (
    <>
      <h2 className={styles.heading}>{text("style")}</h2>
      {options.length === 0 && hasError ? (
        <FailureView onRetry={() => page.styles.refresh()} />
      ) : (
        <StyleStrip options={options} chosen={style} onChoose={page.selectStyle} />
      )}
    </>
  );
}
