import { type RefObject, useEffect, useState } from "react";
import { onNextFrame } from "../../platform/frames";
import { takeSound } from "../../platform/sound";

type Film = RefObject<HTMLVideoElement | null>;

/** Whether the video plays. As long as it does it has the sound, and another owner pauses it. */
export function useIsPlaying(film: Film): boolean {
  const [isPlaying, setPlaying] = useState(false);
  useEffect(() => {
    const video = film.current!;
    let giveBack = () => {};
    const look = () => {
      giveBack();
      giveBack = video.paused ? () => {} : takeSound(() => video.pause());
      setPlaying(!video.paused);
    };
    video.addEventListener("play", look);
    video.addEventListener("pause", look);
    return () => {
      video.removeEventListener("play", look);
      video.removeEventListener("pause", look);
      giveBack();
    };
  }, [film]);
  return isPlaying;
}

const places = ["timeupdate", "seeking", "durationchange"] as const;

/** Where the video stands, and its length, in seconds. It moves with each frame while the video plays. */
export function usePosition(film: Film, isPlaying: boolean): readonly [position: number, duration: number] {
  const [place, setPlace] = useState<readonly [number, number]>([0, 0]);
  useEffect(() => {
    const video = film.current!;
    const look = () => {
      const { currentTime, duration } = video;
      setPlace((before) => (before[0] === currentTime && before[1] === duration ? before : [currentTime, duration]));
    };
    look();
    for (const event of places) video.addEventListener(event, look);
    let cancel = () => {};
    const follow = () => {
      look();
      cancel = onNextFrame(follow);
    };
    if (isPlaying) cancel = onNextFrame(follow);
    return () => {
      cancel();
      for (const event of places) video.removeEventListener(event, look);
    };
  }, [film, isPlaying]);
  return place;
}

/** At its end it begins again. */
export function togglePlaying(video: HTMLVideoElement): void {
  if (video.paused)
    video.play().catch(() => {}); // what fails has told it by its "error"
  else video.pause();
}
