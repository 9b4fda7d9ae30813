/*
 * Shows two overlays around the animation of pictures: an invitation that resolves with the user's
 * answer, and a card that follows a running task. The card redraws whenever the task's state
 * changes and turns it into one percentage or a waiting text. It's opened without waiting for a
 * result and is taken down from outside by its tag, so opening and closing must use the same one.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { text as currentText } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { AppPillButton } from "../../../ui/controls/AppPillButton";
import { ButtonPair } from "../../../ui/controls/ButtonPair";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { dismissOverlay, showOverlay } from "../../../ui/overlay/showOverlay";
import { useOverlay } from "../../../ui/overlay/useOverlay";
import { SilentVideo } from "../../../ui/video/SilentVideo";
import type { LiveTaskState, MakeItMoreLiveTask } from "./MakeItMoreLiveTask";
import styles from "./showLiveProgress.module.css";

const progressTag = "make_it_more_live_progress";
const mask = "#00000073";
const example = new URL("../../../../assets/media/more/moving.mp4", import.meta.url).href;

/** Explains what animated pictures are. Returns true when the user wants them. */
export function showLiveIntro(): Promise<true | undefined> {
  // Cancelling closes without a value, so the caller gets undefined and can test the result for
  // truth.
  return showOverlay<true>(<LiveIntro />, { tag: "make_it_more_live_intro", place: "center", mask });
}

function LiveIntro() {
  const text = useTexts();
  const overlay = useOverlay();
  return (
    <div className={styles.card}>
      <div className={styles.example}>
        <SilentVideo url={example} />
      </div>
      <h2>{text("animationInvite")}</h2>
      <p>{text("animationInviteExplanation")}</p>
      <div className={styles.buttons}>
        <ButtonPair>
          <AppPillButton label={text("commonCancel")} type="secondary" onTap={() => overlay.close()} />
          <AppPillButton label={text("generateAnimation")} onTap={() => overlay.close(true)} />
        </ButtonPair>
      </div>
    </div>
  );
}

/** Covers the page while the pictures are being animated. Closing it ends the work. */
export function showLiveProgress(task: MakeItMoreLiveTask): void {
  // A tap beside the card or going back must not take it away while the task runs, hence the two
  // flags. The close button is the way out that is offered to the user.
  void showOverlay(<LiveProgress task={task} />, {
    tag: progressTag,
    place: "center",
    mask,
    closesOnMask: false,
    keepsOnBack: true,
    label: currentText("animationGenerating"),
  });
}

export function closeLiveProgress(): void {
  dismissOverlay(progressTag);
}

function LiveProgress({ task }: { task: MakeItMoreLiveTask }) {
  const text = useTexts();
  const state = useNotifier(task.state);
  const percentage = percentageOf(state);
  // Only cancels the task. The overlay itself is dismissed by tag, through `closeLiveProgress`.
  const close = () => {
    services.eventTracker.reportEvent("mim_preview_animation_generate_close_click");
    task.cancelLiveTask();
  };
  return (
    <div className={styles.card}>
      <SizedAssetIcon
        name="v3/line/close"
        ariaLabel={text("commonClose")}
        boxSize={44}
        className={styles.close}
        onTap={close}
      />
      <h2>{percentage === undefined ? text("generatingInLine") : `${percentage}%`}</h2>
      <p dir="auto" role="status">
        {state.kind === "queued" ? state.message : text("animationGenerating")}
      </p>
    </div>
  );
}

/** Nine tenths stand for the service's work, the last one for the download. */
function percentageOf(state: LiveTaskState): number | undefined {
  // Progress counts from 0 to 100 here and is rounded up: 45 gives 40.5, shown as 41%, and 100
  // gives 90%.
  if (state.kind === "running") return Math.ceil(state.progress * 0.9);
  // The download continues where the work stopped: 0 gives 90%, 45 gives 94.5, shown as 95%, and
  // 100 gives 100%. Other states have no percentage, and the heading shows a text instead.
  return state.kind === "downloading" ? Math.ceil(state.progress * 0.1 + 90) : undefined;
}
