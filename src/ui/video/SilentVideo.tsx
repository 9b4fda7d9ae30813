import { type ReactNode, useEffect, useRef, useState } from "react";
import { logError } from "../../foundation/log/logger";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { wantsNoMotion } from "../controls/wantsNoMotion";
import styles from "./SilentVideo.module.css";
import { useSight } from "./useSight";

interface SilentVideoProps {
  url: string;
  /** Whether it plays while it can be seen. Otherwise it stands still. */
  plays?: boolean;
  /** Whether it begins again at its end. Otherwise it goes back to its first picture. */
  loops?: boolean;
  fit?: "contain" | "cover";
  /** Fills the box until the video is there, and stays when it can't be had. */
  placeholder?: ReactNode;
  /** Hears the video's width divided by its height. */
  onShape?: (aspectRatio: number) => void;
}

const tag = "HeadlessVideoPlayerWidget";
const attempts = 3;
const pause = 1000;

/** A video without sound and controls, which fills its box. It has its file only while it is in view. */
export function SilentVideo(props: SilentVideoProps) {
  return <Film key={props.url} {...props} />; // another video starts anew
}

function Film({ url, plays = true, loops = true, fit = "cover", placeholder, onShape }: SilentVideoProps) {
  const box = useRef<HTMLDivElement>(null);
  const film = useRef<HTMLVideoElement>(null);
  const sight = useSight(box);
  const [isReady, setReady] = useState(false);
  const isInView = sight !== "away";
  const runs = isReady && plays && sight === "seen" && !wantsNoMotion();

  useEffect(() => {
    if (!isInView) return;
    const video = film.current!;
    const leaving = new AbortController();
    loadSilentVideo(url, leaving.signal).then(
      (file) => {
        if (!leaving.signal.aborted) video.src = URL.createObjectURL(file);
      },
      (error) => leaving.signal.aborted || logError(tag, "Exception - video playback failed", error),
    );
    return () => {
      leaving.abort();
      URL.revokeObjectURL(video.src);
      video.removeAttribute("src"); // a paused video would keep its memory
      video.load();
      setReady(false);
    };
  }, [url, isInView]);

  useEffect(() => {
    if (!runs) return;
    const video = film.current!;
    video.play().catch(() => {}); // a phone that saves power shows the first picture
    return () => video.pause();
  }, [runs]);

  return (
    <div ref={box} className={styles.box}>
      {placeholder}
      <video
        ref={film}
        className={styles.video}
        style={{ objectFit: fit }}
        data-ready={isReady || undefined}
        muted
        playsInline
        disablePictureInPicture
        loop={loops}
        aria-hidden="true"
        tabIndex={-1}
        onLoadedData={({ currentTarget: { videoWidth, videoHeight } }) => {
          setReady(true);
          onShape?.(videoWidth / videoHeight);
        }}
        onEnded={({ currentTarget }) => {
          currentTarget.currentTime = 0;
        }}
        onError={({ currentTarget: { error } }) => {
          logError(tag, `Video runtime error: ${error?.message}`);
          void services.imageCache.removeFile(withoutQuery(url)); // perhaps only that copy is broken
        }}
      />
    </div>
  );
}

/** From the device, or from the web. */
async function loadSilentVideo(url: string, leaving: AbortSignal): Promise<Blob> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await services.imageCache.fetchFile(url, withoutQuery(url));
    } catch (error) {
      if (attempt === attempts || leaving.aborted) throw new Error(`download failed: ${url}`, { cause: error });
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  }
}
