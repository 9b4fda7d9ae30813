/*
 * Draws a film export on its way, its result or its failure, whatever the view model's `state`
 * says. The model does the work and announces its changes; the page only mirrors them and passes
 * taps back. While the state is "working", a step back first asks the user. In the two other
 * states the lower button either shares the film or starts the export again with the same project.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { text as currentText } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { hapticImpact } from "../../../platform/haptics";
import { BackButton } from "../../../ui/controls/page/BackButton";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { ProgressBorder } from "../../../ui/controls/shapes/ProgressBorder";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { showConfirmDialog } from "../../../ui/overlay/showConfirmDialog";
import { pages } from "../../../ui/pages/pages";
import type { PageProps, ParametersOf } from "../../../ui/pages/routes";
import { useBackHandler, usePage } from "../../../ui/pages/usePage";
import { LocalImageView } from "../../../ui/pictures/LocalImageView";
import { Icon } from "../../../ui/theme/Icon";
import styles from "./MakeItMoreGeneratingPage.module.css";
import { MakeItMoreGeneratingViewModel } from "./MakeItMoreGeneratingViewModel";
import { useSmoothProgress } from "./useSmoothProgress";

/**
 * Lives outside the component, so each render hands `ProgressBorder` the same array.
 */
const borderColors = ["#7a4bff", "#ffe86ecf", "#b2ffde6e"] as const;

/**
 * Building the model already starts the export, because its constructor calls `startGenerating`.
 */
export const model = ({ project }: ParametersOf<"/make_it_more/generating">) =>
  new MakeItMoreGeneratingViewModel(project);

type Props = PageProps<"/make_it_more/generating", MakeItMoreGeneratingViewModel>;

/** Shows the film while it's being made, and once it's ready. Leaving the page ends the work. */
export default function MakeItMoreGeneratingPage({ model: work }: Props) {
  const text = useTexts();
  const page = usePage();
  const state = useNotifier(work, ({ state }) => state);
  // The model sets the advice before it shows "failed", so the right text is there when the
  // failure is drawn.
  const advice = useNotifier(work, ({ advice }) => advice);
  const isSaved = useNotifier(work, ({ isSaved }) => isSaved);
  // The model's value is at most 0.99 while it works, which the label rounds to 99%. Only a
  // finished film brings 1, and a failure or a new try goes back to 0.
  const progress = useSmoothProgress(useNotifier(work, ({ progress }) => progress));
  // The result says whether the step back has been dealt with: false lets it happen, true keeps
  // the page.
  useBackHandler(() => {
    // Asks the model rather than the rendered `state`, since the film may have ended after the
    // last render.
    if (work.state !== "working") return false;
    // The handler must return its result at once, so the answer is dealt with later in `then`.
    const answer = showConfirmDialog({ title: currentText("exitConfirm"), content: currentText("returnToEditing") });
    // If the film is ready by the time of the answer, the page stays.
    void answer.then((isSure) => isSure && work.state === "working" && page.close());
    return true;
  });
  const goOn = () => {
    hapticImpact("medium");
    // `share` has to run right in the tap, so nothing may be awaited before it. `startGenerating`
    // sets the state back to "working" at once, which takes this button away.
    void (work.state === "done" ? work.share() : work.startGenerating());
  };
  // The last clip with a `taskImageUid` gives the cover. With the ids "a", "b" and none, that's
  // the picture of "b". Without clips it's undefined and the border stays empty.
  const { cover } = work;
  // The percentage is hidden from screen readers because it stands in a live region, where they
  // might read out each new number. "Done" goes to "/home" only if `popTo` finds no
  // "/make_it_more".
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        {state === "working" ? (
          <SizedAssetIcon
            name="v3/line/close"
            ariaLabel={text("commonClose")}
            iconSize={24}
            boxSize={44}
            onTap={() => page.back()}
          />
        ) : (
          <BackButton />
        )}
        {state !== "working" && (
          <TapOpacity className={styles.done} onTap={() => pages.popTo("/make_it_more") || pages.popTo("/home")}>
            {text("done")}
          </TapOpacity>
        )}
      </header>
      <main className={styles.content}>
        <div className={styles.cover}>
          <ProgressBorder progress={progress} width={16} colors={borderColors}>
            {cover && <LocalImageView path={cover} className={styles.picture} />}
          </ProgressBorder>
          {state === "done" && (
            <TapOpacity
              className={styles.play}
              ariaLabel={text("videoPlay")}
              onTap={() => pages.push("/video_player", { filePath: work.filmPath })}
            >
              <Icon name="v3/fill/play" size={32} />
            </TapOpacity>
          )}
        </div>
        <div className={styles.status} role="status">
          {state === "working" && (
            <>
              <strong className={styles.percentage} aria-hidden="true">{`${Math.round(progress * 100)}%`}</strong>
              <p>{text("generating")}</p>
              <p className={styles.hint}>{text("generatingKeepOpen")}</p>
            </>
          )}
          {state === "done" && (
            <>
              <span className={styles.mark}>
                <Icon name="v3/line/check" size={24} />
              </span>
              <h1>{text("readyToShare")}</h1>
              <p className={styles.hint}>{text(isSaved ? "savedToDevice" : "videoFinishedUnsaved")}</p>
            </>
          )}
          {state === "failed" && (
            <>
              <span className={`${styles.mark} ${styles.failed}`}>
                <Icon name="v5/line/error" size={24} />
              </span>
              <h1 className={styles.failed}>{text("generationFailed")}</h1>
              <p className={styles.hint}>{text(advice)}</p>
            </>
          )}
        </div>
        {state !== "working" && (
          <TapOpacity className={styles.action} onTap={goOn}>
            <Icon name={state === "done" ? "v3/line/share" : "v3/line/refresh"} size={24} />
            {text(state === "done" ? "share" : "retry")}
          </TapOpacity>
        )}
      </main>
    </div>
  );
}
