/*
 * Lists the music tracks in a sheet and plays the chosen one while the user decides. A tap hands
 * the track to the preview's view model, and the new choice comes back through the notifier, which
 * moves the mark and changes the sound. The list keeps no choice of its own, so the film already
 * has the track when the sheet closes.
 */
import { useEffect, useState } from "react";
import { logWarning } from "../../../foundation/log/logger";
import { useNotifier } from "../../../foundation/useNotifier";
import { text as currentText } from "../../../l10n/texts";
import { lifeCycle } from "../../../platform/lifeCycle";
import { takeSound } from "../../../platform/sound";
import { SoundWave } from "../../../ui/controls/SoundWave";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { timeLabel } from "../../../ui/video/timeLabel";
import type { MakeItMorePreviewViewModel } from "./MakeItMorePreviewViewModel";
import { makeItMoreMusicTracks } from "./musicTracks";
import styles from "./showMusicList.module.css";

/** Lets the user listen to the music and choose. Resolves when the list is closed. */
export function showMusicList(preview: MakeItMorePreviewViewModel): Promise<unknown> {
  return showAppSheet(<MusicList preview={preview} />, { title: currentText("videoMusic"), heightFactor: 0.8 });
}

function MusicList({ preview }: { preview: MakeItMorePreviewViewModel }) {
  // Tracks are compared by identity below, so this has to be one of the objects in
  // `makeItMoreMusicTracks` for a row to be marked.
  const chosen = useNotifier(preview, ({ project }) => project.track);
  useSound(chosen.source);
  return (
    <ul className={styles.list}>
      {makeItMoreMusicTracks.map((track) => (
        <li key={track.source}>
          <TapOpacity
            className={styles.track}
            role="radio"
            aria-checked={track === chosen}
            onTap={() => preview.selectAudio(track)}
          >
            <img src={track.thumbnail} alt="" width={52} height={52} loading="lazy" />
            <span className={styles.words}>
              <span className={styles.title}>{track.title}</span>
              <Duration source={track.source} />
            </span>
            {track === chosen && <SoundWave size={20} />}
          </TapOpacity>
        </li>
      ))}
    </ul>
  );
}

/** Plays a loop as long as the list is open and the app is seen. */
function useSound(source: string): void {
  // One audio element serves the list for its whole life. A new choice only changes its source.
  const [audio] = useState(() => new Audio());
  useEffect(() => {
    const play = () => {
      // `play()` rejects when the browser refuses to start or a pause interrupts it. That is
      // logged, and the list stays usable in silence.
      audio.play().catch((error) => logWarning("AudioSelector", `error play audio: ${source}`, error));
    };
    audio.loop = true;
    audio.src = source;
    // Registers a way to pause this music from outside, for when another sound takes over. The
    // returned function ends that claim.
    const giveBack = takeSound(() => audio.pause());
    // Playing starts only from here, so the music follows the app's state: it sounds when resumed
    // and pauses in every other state.
    const stopWatching = lifeCycle.state.follow((state) => (state === "resumed" ? play() : audio.pause()));
    return () => {
      // Watching ends first, so that no change of state can start the music again after the pause.
      stopWatching();
      audio.pause();
      giveBack();
    };
  }, [audio, source]);
}

/**
 * Loads just the metadata through a hidden element to learn the length. The element counts in
 * seconds and the label gets ms, so 12.5 becomes 12500. Until then it shows the label for 0.
 */
function Duration({ source }: { source: string }) {
  const [duration, setDuration] = useState(0);
  return (
    <>
      <time>{timeLabel(duration)}</time>
      {/* biome-ignore lint/a11y/useMediaCaption: it only tells how long it is */}
      <audio
        src={source}
        preload="metadata"
        hidden
        onLoadedMetadata={({ currentTarget }) => setDuration(currentTarget.duration * 1000)}
      />
    </>
  );
}
