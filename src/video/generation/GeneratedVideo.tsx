import { useEffect, useReducer, useRef, useState } from "react";
import { logError, logInfo } from "../../foundation/log/logger";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { ResultBox } from "../../generation/create/ResultBox";
import { text as currentText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { GeneratingBackdrop } from "../../ui/pictures/GeneratingBackdrop";
import { Icon } from "../../ui/theme/Icon";
import { Tappable } from "../../ui/touch/Tappable";
import { FrostedPlayButton } from "../../ui/video/FrostedPlayButton";
import { generatedFiles } from "../../ui/video/generatedFiles";
import { togglePlaying, useIsPlaying } from "../../ui/video/usePlayback";
import { useSight } from "../../ui/video/useSight";
import { VideoControlBar } from "../../ui/video/VideoControlBar";
import { videoErrorText } from "../../ui/video/videoErrorText";
import styles from "./GeneratedVideo.module.css";

interface GeneratedVideoProps {
  url: string;
  /** The address of the video's first picture. */
  thumbnail?: string | undefined;
  /** The video's width divided by its height, until the video itself tells. */
  aspectRatio?: number | undefined;
}

const tag = "VideoGenerationGenerated";
/** How long the controls stay after a tap, in ms. */
const controlsTime = 3000;

/** Shows a video that the service has made, with sound and controls, as large as there is room. */
export function GeneratedVideo(props: GeneratedVideoProps) {
  const [attempt, retry] = useReducer((count: number) => count + 1, 0);
  return <Player key={`${attempt} ${props.url}`} {...props} onRetry={retry} />;
}

function Player({ url, thumbnail, aspectRatio = 1, onRetry }: GeneratedVideoProps & { onRetry: () => void }) {
  const text = useTexts();
  const film = useRef<HTMLVideoElement>(null);
  const download = useRef<Promise<unknown>>(undefined);
  const [ratio, setRatio] = useState(aspectRatio);
  const [isReady, setReady] = useState(false);
  /** The first picture can be seen. Some phones load it only after a tap. */
  const [isDrawn, setDrawn] = useState(false);
  const [failure, setFailure] = useState<string>();
  const [showsControls, setShowsControls] = useState(false);
  const isPlaying = useIsPlaying(film);
  const isSeen = useSight(film) === "seen";

  useEffect(() => {
    const video = film.current!;
    let isWanted = true;
    void generatedFiles.getFile(url).then((file) => {
      if (!isWanted) return;
      if (file) logInfo(tag, `load video from cache: ${url}`);
      else {
        logInfo(tag, `download video from cdn: ${url}`);
        download.current = generatedFiles.fetchFile(url); // the next time it plays without a network
        download.current.catch(() => {});
      }
      video.src = file ? URL.createObjectURL(file) : mediaAddress(url);
    });
    return () => {
      isWanted = false;
      URL.revokeObjectURL(video.src);
      video.removeAttribute("src");
      video.load();
    };
  }, [url]);

  useEffect(() => {
    if (!isSeen) film.current!.pause();
  }, [isSeen]);

  useEffect(() => {
    if (!isPlaying) setShowsControls(false);
    else if (showsControls) {
      const timer = setTimeout(() => setShowsControls(false), controlsTime);
      return () => clearTimeout(timer);
    }
  }, [isPlaying, showsControls]);

  /** A player can't tell a failed download from a video that it doesn't know. The app's own download can. */
  async function tellFailure(description: string | undefined) {
    logError(tag, `init video player error, error description: ${description}`);
    const isThere = await Promise.resolve(download.current).then(
      () => true,
      () => false,
    );
    await generatedFiles.removeFile(url); // perhaps only the device's copy is broken
    setFailure(isThere ? videoErrorText(description) : currentText("videoLoadFailed"));
  }

  return (
    <ResultBox aspectRatio={ratio} hasWords={failure !== undefined}>
      {(!isDrawn || failure) && <GeneratingBackdrop />}
      {/* biome-ignore lint/a11y/useMediaCaption: nobody has written any for it */}
      <video
        ref={film}
        className={styles.film}
        poster={thumbnail && mediaAddress(thumbnail)}
        hidden={failure !== undefined}
        preload="auto"
        playsInline
        onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) => {
          setRatio(videoWidth / videoHeight || 1);
          setReady(true);
        }}
        onLoadedData={() => setDrawn(true)}
        onError={({ currentTarget: { error } }) => tellFailure(error?.message)}
      />
      {failure && (
        <div className={styles.failure}>
          <Icon name="v5/line/error" size={32} />
          <p role="alert">{failure}</p>
          <TapOpacity className={styles.retry} onTap={onRetry}>
            {text("retry")}
          </TapOpacity>
        </div>
      )}
      {isReady && !failure && isPlaying && (
        <>
          <Tappable
            className={styles.surface}
            ariaLabel={text("videoControls")}
            aria-expanded={showsControls}
            onTap={() => setShowsControls(!showsControls)}
          />
          {showsControls && (
            <div className={styles.controls}>
              <VideoControlBar film={film} isPlaying />
            </div>
          )}
        </>
      )}
      {isReady && !failure && !isPlaying && (
        <TapOpacity className={styles.play} ariaLabel={text("videoPlay")} onTap={() => togglePlaying(film.current!)}>
          <FrostedPlayButton />
        </TapOpacity>
      )}
    </ResultBox>
  );
}
