/*
 * Plays a Lottie file in two stages. The first effect loads the player and the file for src, and
 * puts the animation into state once its elements are built. The second then starts it, and starts
 * it again when the loop or the frames change, without loading anything anew.
 */
import type { AnimationItem } from "lottie-web";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { logWarning } from "../../foundation/log/logger";
import { wantsNoMotion } from "../controls/wantsNoMotion";
import styles from "./VectorAnimationView.module.css";

interface VectorAnimationViewProps {
  /** The address of its JSON file. */
  src: string;
  loop?: boolean;
  /** Plays only the frames from here to `lastFrame`. */
  firstFrame?: number;
  lastFrame?: number;
  onComplete?: () => void;
  className?: string;
}

/** Plays a packaged animation. The player itself loads with the first one that is shown. */
export function VectorAnimationView({
  src,
  loop = true,
  firstFrame = 0,
  lastFrame,
  onComplete,
  className = "",
}: VectorAnimationViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const [animation, setAnimation] = useState<AnimationItem>();
  // Reads the latest onComplete when it fires, so a new callback on each render doesn't load the
  // animation again.
  const complete = useEffectEvent(() => onComplete?.());

  useEffect(() => {
    let wanted = true;
    let loaded: AnimationItem | undefined;
    async function load() {
      const { default: player } = await import("lottie-web/build/player/lottie_light");
      // The import may finish after unmounting or a change of src, when nothing would be left to
      // destroy what is created here.
      if (!wanted) return;
      loaded = player.loadAnimation({ container: box.current!, renderer: "svg", path: src, autoplay: false });
      loaded.addEventListener("DOMLoaded", () => setAnimation(loaded));
      loaded.addEventListener("complete", () => complete());
    }
    load().catch((error) => logWarning("VectorAnimationView", `${src} can't be played`, error));
    return () => {
      wanted = false;
      loaded?.destroy();
      setAnimation(undefined);
    };
  }, [src]);

  useEffect(() => {
    if (!animation) return;
    // Frames count from 0: with 60 of them the last is 59.
    const last = lastFrame ?? animation.totalFrames - 1;
    animation.loop = loop;
    // Without motion a loop rests on its middle frame and a single run on its last, as if it had
    // played.
    if (wantsNoMotion()) animation.goToAndStop(loop ? (firstFrame + last) / 2 : last, true);
    else animation.playSegments([firstFrame, last], true);
  }, [animation, loop, firstFrame, lastFrame]);

  return <div ref={box} className={`${styles.view} ${className}`} aria-hidden="true" />;
}
