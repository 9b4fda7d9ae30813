/*
 * Shows the camera's stream and turns touches on it into zoom levels and focus points. The zoom
 * itself lives in the view model, which limits it and notifies; this component only keeps where
 * the fingers are and how the pinch began.
 */
import { type PointerEvent, type RefObject, useRef, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import type { CameraViewModel } from "./CameraViewModel";
import styles from "./LivePicture.module.css";
import { LiveVideo } from "./LiveVideo";

interface LivePictureProps {
  camera: CameraViewModel;
  video: RefObject<HTMLVideoElement | null>;
}

/** What the camera sees. Two fingers zoom, a tap focuses where the browser can. */
export function LivePicture({ camera, video }: LivePictureProps) {
  const text = useTexts();
  const live = useNotifier(camera, ({ camera }) => camera);
  const fault = useNotifier(camera, ({ fault }) => fault);
  const isMirrored = useNotifier(camera, ({ side }) => side === "front");
  // Where the camera zooms itself, its stream is enlarged already, and scaling the video too would
  // enlarge it twice. `takePicture` makes the same distinction, so the photo matches the view.
  const enlarged = useNotifier(camera, ({ zoom, camera }) => (camera?.zoomsItself ? 1 : zoom));
  const [ratio, setRatio] = useState(9 / 16);
  const fingers = useRef(new Map<number, { x: number; y: number }>());
  const pinch = useRef({ spread: 1, zoom: 1 });

  // During opening there is neither a fault nor a camera, which leaves the spinner. The hooks
  // stand above, since React needs them in every render.
  if (fault) return <p className={styles.missing}>{text(fault)}</p>;
  if (!live) return <Spinner color="#fff" />;

  const spread = () => {
    const [first, second] = [...fingers.current.values()];
    return first && second ? Math.hypot(first.x - second.x, first.y - second.y) : 0;
  };
  const onPointerDown = ({ pointerId, clientX: x, clientY: y, currentTarget }: PointerEvent) => {
    currentTarget.setPointerCapture(pointerId);
    fingers.current.set(pointerId, { x, y });
    // Each finger that comes or goes starts the pinch anew from the present zoom, so the picture
    // doesn't jump.
    pinch.current = { spread: spread(), zoom: camera.zoom };
  };
  const onPointerMove = ({ pointerId, clientX: x, clientY: y }: PointerEvent) => {
    if (!fingers.current.has(pointerId)) return;
    fingers.current.set(pointerId, { x, y });
    const { spread: start, zoom } = pinch.current;
    // With fewer than two fingers the spread is 0 and nothing zooms. If a pinch begins 100 px wide
    // at zoom 1, 150 px asks for 1.5.
    if (start && spread()) camera.zoomTo((zoom * spread()) / start);
  };
  const onPointerEnd = ({ pointerId }: PointerEvent) => {
    fingers.current.delete(pointerId);
    pinch.current = { spread: spread(), zoom: camera.zoom };
  };
  const focus = ({ clientX, clientY, currentTarget }: React.MouseEvent) => {
    const { x, y, width, height } = currentTarget.getBoundingClientRect();
    // Turns a share of the frame into a share of the camera's picture, which is enlarged around
    // its middle. At 2 times, a tap at 0.75 is at 0.625 of the picture, or at 0.375 across if it's
    // mirrored.
    const inPicture = (share: number) => 0.5 + (share - 0.5) / enlarged;
    const across = inPicture((clientX - x) / width);
    live.focusOn(isMirrored ? 1 - across : across, inPicture((clientY - y) / height));
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the camera focuses by itself, too
    <div
      className={styles.frame}
      style={{ "--ratio": ratio } as React.CSSProperties}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={onPointerEnd}
      onPointerCancel={onPointerEnd}
      onClick={focus}
    >
      <LiveVideo
        ref={video}
        camera={live}
        className={styles.video}
        style={{ transform: `scale(${isMirrored ? -enlarged : enlarged}, ${enlarged})` }}
        onResize={({ currentTarget: { videoWidth, videoHeight } }) => setRatio(videoWidth / videoHeight || 1)}
      />
    </div>
  );
}
