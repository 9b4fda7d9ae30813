/*
 * Connects a camera's stream to a video element, again whenever the camera changes.
 */
import { type ComponentProps, type RefObject, useEffect } from "react";
import type { LiveCamera } from "./LiveCamera";

interface LiveVideoProps extends Omit<ComponentProps<"video">, "ref"> {
  ref: RefObject<HTMLVideoElement | null>;
  camera: LiveCamera;
}

/** A video element that shows what the camera sees. */
export function LiveVideo({ ref, camera, ...video }: LiveVideoProps) {
  useEffect(() => {
    ref.current!.srcObject = camera.stream;
  }, [camera, ref]);
  // Browsers let a video start by itself more readily when it's muted.
  return <video ref={ref} autoPlay playsInline muted {...video} />;
}
