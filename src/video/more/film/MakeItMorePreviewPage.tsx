/*
 * Lays out the film preview around the player that the view model owns. Taps go to the model's
 * methods, and the outcome comes back through `useNotifier`, so neither component keeps state of
 * its own. The page listens to the model for the track, the ending and the animation, while the
 * controls at the bottom listen to the player for time and playback.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { ButtonPair } from "../../../ui/controls/ButtonPair";
import { BackButton } from "../../../ui/controls/page/BackButton";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { Slider } from "../../../ui/controls/Slider";
import { Spinner } from "../../../ui/controls/Spinner";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import type { PageProps, ParametersOf } from "../../../ui/pages/routes";
import type { PageHandle } from "../../../ui/pages/StackEntry";
import { useBackHandler } from "../../../ui/pages/usePage";
import { Icon } from "../../../ui/theme/Icon";
import { timeLabel } from "../../../ui/video/timeLabel";
import styles from "./MakeItMorePreviewPage.module.css";
import { MakeItMorePreviewViewModel } from "./MakeItMorePreviewViewModel";
import { SequenceView } from "./SequenceView";

/**
 * The model gets the page too, so that it can close it when the film can't be put together again
 * after a reload.
 */
export const model = (film: ParametersOf<"/make_it_more/preview">, page: PageHandle) =>
  new MakeItMorePreviewViewModel(film, page);

/** Shows the film before it's made. Its music, its ending and its pictures can still be changed. */
export default function MakeItMorePreviewPage({
  model: preview,
}: PageProps<"/make_it_more/preview", MakeItMorePreviewViewModel>) {
  const text = useTexts();
  // The selectors go through `preview.project` each time, because the model replaces that object
  // after a reload. A project remembered here would be outdated.
  const music = useNotifier(preview, ({ project }) => project.track.title);
  // Turns off export, ending and animation. The music button stays enabled, but `openMusicList`
  // returns at once while the model is busy.
  const busy = useNotifier(preview, ({ busy }) => busy);
  const hasEnding = useNotifier(preview, ({ project }) => project.ending !== undefined);
  const isAnimated = useNotifier(preview, ({ project }) => project.isAnimated);
  // The model is also busy while it rebuilds the film after a reload. The project is still empty
  // then, so the check of the clips lets the user go back.
  useBackHandler(() => preview.busy && preview.project.clips.length > 0); // no way back while an ending is being drawn
  // `data-chosen` becomes undefined instead of false, since React would write "false" into the
  // attribute and a selector for its presence would still match.
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <BackButton />
        <TapOpacity className={styles.music} onTap={() => preview.openMusicList()}>
          <Icon name="v3/line/audio" size={16} />
          <span dir="auto">{music}</span>
          <Icon name="v5/line/arrow_right" size={16} />
        </TapOpacity>
        <TapOpacity className={styles.export} disabled={busy} onTap={() => preview.startExport()}>
          {text("exportButton")}
        </TapOpacity>
      </header>
      <main className={styles.room}>
        <SequenceView player={preview.player} />
      </main>
      <Controls preview={preview} />
      <div className={styles.actions}>
        <ButtonPair>
          <TapOpacity className={styles.action} disabled={busy} onTap={() => preview.openEndingSheet()}>
            {busy ? (
              <Spinner size={20} stroke={2} color="currentColor" />
            ) : (
              <Icon name={hasEnding ? "v3/line/text_edit" : "v3/line/add_boxed"} size={20} />
            )}
            {text(hasEnding ? "editEnding" : "addEnding")}
          </TapOpacity>
          <TapOpacity
            className={styles.action}
            data-chosen={isAnimated || undefined}
            disabled={busy}
            onTap={() => preview.toggleAnimation()}
          >
            <Icon name={isAnimated ? "v3/line/circle_close" : "v5/line/magic_pen"} size={20} />
            {text(isAnimated ? "remove" : "animate")}
          </TapOpacity>
        </ButtonPair>
      </div>
    </div>
  );
}

/**
 * As a component of its own it takes the player's frequent changes of position, which therefore
 * don't render the whole page again.
 */
function Controls({ preview }: { preview: MakeItMorePreviewViewModel }) {
  const text = useTexts();
  // The player stays the same for the model's whole life, even when the project is replaced.
  const { player } = preview;
  const isPlaying = useNotifier(player, ({ isPlaying }) => isPlaying);
  const position = useNotifier(player, ({ position }) => position);
  const duration = useNotifier(player, ({ duration }) => duration);
  // The slider only reports values, so the element around it catches the end of a drag or key
  // press as it bubbles up. An `endSeek` without a seek before it merely logs. With a duration of
  // 0 the slider's maximum is 1, so it still has a range.
  return (
    <div className={styles.controls} data-lower-bar>
      <SizedAssetIcon
        name={isPlaying ? "v5/fill/pause_circle" : "v5/fill/play_circle"}
        ariaLabel={text(isPlaying ? "videoPause" : "videoPlay")}
        iconSize={28}
        boxSize={44}
        onTap={() => (isPlaying ? player.pause() : player.play())}
      />
      <time>{timeLabel(position)}</time>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only hears that the slider is let go */}
      <div
        className={styles.slider}
        onPointerUp={() => preview.endSeek()}
        onPointerCancel={() => preview.endSeek()}
        onKeyUp={() => preview.endSeek()}
      >
        <Slider
          value={position}
          max={duration || 1}
          ariaLabel={text("videoPosition")}
          onChange={(to) => preview.seek(to)}
        />
      </div>
      <time>{timeLabel(duration)}</time>
    </div>
  );
}
