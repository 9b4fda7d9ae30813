/*
 * Lets the user enter the prompt and pictures for a video and start the run. It keeps no state of
 * its own: what it shows comes from the view model's `config`, while typing, picking and removing
 * go back to the view model, which builds a new `config` and notifies. The chosen model and method
 * settle the layout, from a lone picture slot up to two slots above the prompt.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { PromptBox } from "../../generation/create/PromptBox";
import { takesLastFrame } from "../../generation/engine/VideoModel";
import { ReferenceImageChip } from "../../generation/photos/ReferenceImageChip";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { closeKeyboard } from "../../ui/viewport";
import type { Frame, VideoGenerationViewModel } from "./VideoGenerationViewModel";
import styles from "./VideoMainInput.module.css";

interface VideoMainInputProps {
  page: VideoGenerationViewModel;
  /** Called before the run begins. */
  onSend?: () => void;
}

/** The fields for the words and the first and last picture, and the button that begins the run. */
export function VideoMainInput({ page, onSend }: VideoMainInputProps) {
  const text = useTexts();
  const config = useNotifier(page, ({ config }) => config);
  const canGenerate = useNotifier(page, ({ canGenerate }) => canGenerate);
  const hasOwnWords = useNotifier(page, ({ hasOwnWords }) => hasOwnWords);
  const isFromPicture = config?.args.method === "imageToVideo";
  // Decides both whether a second slot appears and how the first is labelled: without a last frame
  // there is no need to call the other one "first".
  const takesLast = config !== undefined && takesLastFrame(config.model, config.args);
  const first = <FrameSlot page={page} frame="first" label={text(takesLast ? "firstFrame" : "clickToUploadImage")} />;
  // Until a picture or words exist, the slot stands alone, without prompt or send button.
  // `hasOwnWords` tests for undefined, so an empty string still counts as words here.
  if (isFromPicture && !takesLast && !config.imageAttachment && !hasOwnWords) return first;
  const send = () => {
    closeKeyboard(); // makes room for the result
    onSend?.();
    // Checks `canGenerate` again by itself. `onSend` has already run by then, so a sheet closes
    // even if no run begins.
    page.generate();
  };
  return (
    <PromptBox
      text={config?.prompt ?? ""}
      onChange={page.setPrompt}
      hint={text(isFromPicture ? "addDescription" : "describeVideo")}
      above={
        isFromPicture && (
          <div className={styles.frames}>
            {first}
            {takesLast && <FrameSlot page={page} frame="last" label={text("lastFrame")} />}
          </div>
        )
      }
      trailing={
        <SizedAssetIcon
          name="v5/fill/chat_send"
          ariaLabel={text("generateButton")}
          iconSize={32}
          boxSize={40}
          onTap={canGenerate ? send : undefined}
        />
      }
    />
  );
}

/** A button to choose a picture, or the chosen picture with a button to remove it. */
function FrameSlot({ page, frame, label }: { page: VideoGenerationViewModel; frame: Frame; label: string }) {
  const field = frame === "first" ? "imageAttachment" : "lastFrameImageAttachment";
  const picture = useNotifier(page, ({ config }) => config?.[field]);
  // Only one picture can be picked at a time: while either frame is being picked, neither slot
  // reacts to taps, but only the picked one shows the spinner.
  const pickedFrame = useNotifier(page, ({ pickedFrame }) => pickedFrame);
  if (picture) return <ReferenceImageChip picture={picture} onRemove={() => page.removeFrame(frame)} />;
  return (
    <TapOpacity className={styles.tile} onTap={pickedFrame ? undefined : () => page.pickFrame(frame)}>
      {pickedFrame === frame ? <Spinner size={20} stroke={2} /> : <Icon name="v5/line/image" size={20} />}
      <span>{label}</span>
    </TapOpacity>
  );
}
