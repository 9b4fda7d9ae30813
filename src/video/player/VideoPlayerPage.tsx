/*
 * Plays one video, from a stored file or else from an asset, and cleans up after it. An effect
 * finds the address and starts the film, and the element's events then drive the rest: metadata
 * makes the controls possible, and an error replaces the film with a message and a button to
 * close. A second effect pauses the film when it goes out of sight.
 */
import { useEffect, useRef, useState } from "react";
import { logError } from "../../foundation/log/logger";
import { useTexts } from "../../l10n/useTexts";
import { files } from "../../platform/files";
import { BackButton } from "../../ui/controls/page/BackButton";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { ParametersOf } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { useIsPlaying } from "../../ui/video/usePlayback";
import { useSight } from "../../ui/video/useSight";
import { VideoControlBar } from "../../ui/video/VideoControlBar";
import { videoErrorText } from "../../ui/video/videoErrorText";
import styles from "./VideoPlayerPage.module.css";

/** A video over the whole screen. It begins by itself. */
export default function VideoPlayerPage({
  filePath,
  assetPath = "",
  showCloseButton = false,
  hideControls = false,
  looping = false,
}: ParametersOf<"/video_player">) {
  const text = useTexts();
  const page = usePage();
  const film = useRef<HTMLVideoElement>(null);
  const [failure, setFailure] = useState<string>();
  const [isReady, setReady] = useState(false);
  const isPlaying = useIsPlaying(film);
  const isSeen = useSight(film) === "seen";

  useEffect(() => {
    const video = film.current!;
    // Reading the file takes time. If the page closes or the source changes meanwhile, the late
    // address must not reach the element.
    let isWanted = true;
    void addressOf(filePath, assetPath).then((address) => {
      if (!isWanted) return;
      video.src = address;
      video.play().catch(() => {}); // `onError` tells of failures, and where a tap is needed the video waits
    });
    return () => {
      isWanted = false;
      // Frees the file's blob, which would otherwise stay in memory. For an asset's address this
      // does nothing. It has to come before the attribute is removed, since `src` is read here.
      URL.revokeObjectURL(video.src);
      video.removeAttribute("src");
      // Without a source, `load()` makes the element let go of the media it still holds.
      video.load();
    };
  }, [filePath, assetPath]);

  // A short film can be ready before its page has come in. It isn't paused then.
  const wasSeen = useRef(false);
  // Pauses only on the way from seen to unseen: once `wasSeen` is true it stays so. Coming back
  // into sight doesn't start the film again.
  useEffect(() => {
    wasSeen.current ||= isSeen;
    if (isReady && wasSeen.current && !isSeen) film.current!.pause();
  }, [isReady, isSeen]);

  // Keeps the first failure. The log gets the raw description, the user a text made from it.
  function fail(description: string | undefined) {
    if (failure) return;
    logError("VideoPlayerPage", `Video playback error: ${description}`);
    setFailure(videoErrorText(description));
  }

  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <BackButton />
      </header>
      <div className={styles.room}>
        {/* biome-ignore lint/a11y/useMediaCaption: nobody has written any for it */}
        <video
          ref={film}
          className={styles.film}
          hidden={failure !== undefined}
          loop={looping}
          playsInline
          onLoadedMetadata={() => setReady(true)}
          onError={({ currentTarget: { error } }) => fail(error?.message)}
        />
        {failure && (
          <div className={styles.failure}>
            <Icon name="v5/line/error" size={64} className={styles.sign} />
            <p role="alert">{failure}</p>
          </div>
        )}
      </div>
      {(showCloseButton || failure) && (
        <TapOpacity className={styles.close} onTap={() => page.back()}>
          {text("commonClose")}
        </TapOpacity>
      )}
      {isReady && !failure && !hideControls && <VideoControlBar film={film} isPlaying={isPlaying} showsTimes />}
    </div>
  );
}

/**
 * Falls back to the asset when no path is given or the file isn't found. An address made from a
 * file belongs to the caller, who must revoke it.
 */
async function addressOf(filePath: string | undefined, assetPath: string): Promise<string> {
  const file = filePath && (await files.read(filePath));
  return file ? URL.createObjectURL(file) : assetPath;
}
