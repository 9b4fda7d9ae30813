/*
 * Shows a photo behind a frame and turns pointers, the wheel and arrow keys into calls on one
 * CropArea, which holds all positions and limits. That object is changed in place, so each change
 * is followed by a forced render that reads the new rects from it. The photo's own layer takes the
 * moves and zooms, while eight handles around the frame change its sides. A parent reads the
 * result through the ref, as a rect or as a cut file.
 */
import {
  type CSSProperties,
  type KeyboardEvent,
  type PointerEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useReducer,
  useRef,
  useState,
  type WheelEvent,
} from "react";
import { logDebug } from "../../../foundation/log/logger";
import type { ImageSize } from "../../../platform/EncodingRequest";
import { holeClipPath } from "../../controls/shapes/holeClipPath";
import { useElementSize } from "../../controls/useElementSize";
import { middleOf, spreadOf } from "../useZoom";
import type { Point } from "../ZoomGesture";
import { CropArea, type CropHandle, type Rect } from "./CropArea";
import styles from "./CropFrame.module.css";
import { cutRect } from "./cutRect";

export interface CropFrameController {
  /** The frame and the photo are where they began. */
  reset(): void;
  /** The part of the photo that lies in the frame, in the photo's pixels. */
  readonly selection: Rect;
  /** That part as a JPEG file. */
  crop(): Promise<Blob>;
}

interface CropFrameProps {
  /**
   * It is drawn on mounting and read again by crop(), and is not closed here, so it has to stay
   * open as long as the frame is in use.
   */
  photo: ImageBitmap;
  /** Where the frame begins, for the view and for the photo as it lies in it. */
  initialRect: (view: Rect, photo: Rect) => Rect;
  ref?: Ref<CropFrameController>;
  /**
   * Called once at the start and then whenever the frame itself gets a new rect, not when only the
   * photo moves behind it.
   */
  onMoved?: (frame: Rect) => void;
  /** How far the frame stays from the edges of a view. */
  margins?: (view: ImageSize) => Rect;
  /** It lies over all around the frame. */
  maskColor?: string;
  /** What shows at each corner. */
  corner?: ReactNode;
  /** Lies over the frame, and takes no touches. */
  decoration?: ReactNode;
  /** Stands below the frame, and takes no touches. */
  footer?: ReactNode;
  /** Names the corners for a screen reader. */
  cornerLabel: string;
}

const noMargins = (): Rect => ({ left: 0, top: 0, right: 0, bottom: 0 });

/** A photo behind a frame: fingers move and zoom the photo, and drag the frame's corners and edges. Fills its parent. */
export function CropFrame(props: CropFrameProps) {
  // Nothing is laid out before the view has a width, as the scale is worked out from it. A new
  // size gives Frame a new key, so it mounts again with a fresh CropArea and the frame and photo
  // begin anew.
  const [box, view] = useElementSize<HTMLDivElement>();
  return (
    <div ref={box} className={styles.view}>
      {view.width > 0 && <Frame key={`${view.width} ${view.height}`} {...props} view={view} />}
    </div>
  );
}

function Frame({ view, photo, ref, margins = noMargins, maskColor = "#000000bf", ...props }: FrameProps) {
  // Serves both as the first state and as the reset, so the two can't differ.
  const layOut = () => new CropArea(photo, view, margins(view), props.initialRect);
  // The footer keeps to the side margins of the view, however narrow the frame becomes.
  const { left, right } = margins(view);
  const [area, setArea] = useState(layOut);
  // CropArea changes in place and React would see the same object, so counting up is what brings a
  // new render.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const { photoRect, cropRect } = area;
  const onMoved = useEffectEvent((frame: Rect) => props.onMoved?.(frame));
  // moveHandle puts a new object into cropRect and movePhoto leaves the old one, so comparing by
  // identity is enough. The effect event calls the latest onMoved without making the effect depend
  // on it.
  useEffect(() => onMoved(cropRect), [cropRect]);

  // Without a dependency list this is built anew after each render, so that after a reset it uses
  // the new area and not the one before.
  useImperativeHandle(ref, () => ({
    reset: () => setArea(layOut),
    get selection() {
      return area.selection;
    },
    async crop() {
      const began = performance.now();
      const image = await cutRect(photo, area.selection);
      logDebug("Crop", `image cropped in ${Math.round(performance.now() - began)}ms`);
      return image;
    },
  }));

  const [width, height] = [cropRect.right - cropRect.left, cropRect.bottom - cropRect.top];
  const frame = { left: cropRect.left, top: cropRect.top, width, height };
  // The area has to change first, since the render reads its rects.
  const moveHandle = (handle: CropHandle, moved: Point) => {
    area.moveHandle(handle, moved);
    redraw();
  };
  return (
    <>
      <Photo photo={photo} view={view} area={area} onMoved={redraw} rect={photoRect} />
      <div
        className={styles.mask}
        style={{ background: maskColor, clipPath: holeClipPath(view, { x: frame.left, y: frame.top, width, height }) }}
      />
      <div className={styles.decoration} style={frame}>
        {props.decoration}
      </div>
      {handles.map((handle) => (
        <Handle key={handle.join()} handle={handle} frame={frame} label={props.cornerLabel} onMoved={moveHandle}>
          {props.corner}
        </Handle>
      ))}
      <div className={styles.footer} style={{ top: cropRect.bottom + 12, left: left + 12, right: right + 12 }}>
        {props.footer}
      </div>
    </>
  );
}

type FrameProps = CropFrameProps & { view: ImageSize };

interface PhotoProps {
  photo: ImageBitmap;
  view: ImageSize;
  area: CropArea;
  rect: Rect;
  onMoved: () => void;
}

function Photo({ photo, view, area, rect, onMoved }: PhotoProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  // The last known place of each finger that is down, by pointer id. A ref will do, as nothing
  // drawn depends on it directly.
  const fingers = useRef(new Map<number, Point>());
  const startSpread = useRef(1);

  // The pixels are drawn only for a new photo or view. Moving and zooming just change the canvas's
  // place and size in CSS.
  useEffect(() => {
    // In a view of 400 by 800 with a pixel ratio of 2, the longer side may have 2 * 2 * 800 = 3200
    // pixels, so a photo of 4000 by 3000 is drawn at 3200 by 2400.
    const { width, height } = photo;
    // Sharp enough for a closer look, and small enough to follow the fingers.
    const scale = Math.min(1, (2 * devicePixelRatio * Math.max(view.width, view.height)) / Math.max(width, height));
    const target = canvas.current!;
    // Setting the size clears a canvas and resets its context, so this comes before the smoothing
    // and the drawing.
    target.width = Math.round(width * scale);
    target.height = Math.round(height * scale);
    const context = target.getContext("2d")!;
    context.imageSmoothingQuality = "high";
    context.drawImage(photo, 0, 0, target.width, target.height);
  }, [photo, view]);

  const points = () => [...fingers.current.values()];
  // Runs whenever a finger comes or goes. The scale and the spread must be taken at the same
  // moment, or the next move would compare different sets of fingers and the photo would jump.
  function begin() {
    area.startGesture();
    startSpread.current = spreadOf(points());
  }
  function onPointerDown({ pointerId, clientX: x, clientY: y, currentTarget }: PointerEvent) {
    // The moves keep arriving here when the finger leaves the element.
    currentTarget.setPointerCapture(pointerId);
    fingers.current.set(pointerId, { x, y });
    begin();
  }
  function onPointerMove({ pointerId, clientX: x, clientY: y, currentTarget }: PointerEvent) {
    // A mouse also reports moves while no button is down.
    if (!fingers.current.has(pointerId)) return;
    // Has to be read before the new place is stored, as the shift of the photo is the difference
    // between the two middles.
    const before = middleOf(points());
    fingers.current.set(pointerId, { x, y });
    const now = middleOf(points());
    // Pointer places count from the window, those of CropArea from the view.
    const { left, top } = currentTarget.getBoundingClientRect();
    const focal = { x: now.x - left, y: now.y - top };
    // The shift runs from the last event, but the spread from the start of the gesture, because
    // movePhoto multiplies the scale kept by startGesture.
    area.movePhoto({ x: now.x - before.x, y: now.y - before.y }, focal, spreadOf(points()) / startSpread.current);
    onMoved();
  }
  function onPointerEnd({ pointerId }: PointerEvent) {
    if (fingers.current.delete(pointerId)) begin();
  }
  function onWheel({ clientX, clientY, deltaY, currentTarget }: WheelEvent) {
    const { left, top } = currentTarget.getBoundingClientRect();
    // Each turn of the wheel is a gesture of its own, so its factor applies to the present scale.
    // A deltaY of -500 doubles it, 500 halves it and 100 gives about 0.87.
    area.startGesture();
    area.movePhoto({ x: 0, y: 0 }, { x: clientX - left, y: clientY - top }, 2 ** (-deltaY / 500));
    onMoved();
  }
  return (
    <div
      className={styles.photo}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={onPointerEnd}
      onPointerCancel={onPointerEnd}
      onWheel={onWheel}
    >
      <canvas
        ref={canvas}
        style={{ left: rect.left, top: rect.top, width: rect.right - rect.left, height: rect.bottom - rect.top }}
      />
    </div>
  );
}

const handles: readonly CropHandle[] = [
  ["top"],
  ["bottom"],
  ["left"],
  ["right"],
  ["top", "left"],
  ["top", "right"],
  ["bottom", "left"],
  ["bottom", "right"],
];

/** In px. Half of a handle lies outside of the frame. */
const handleSize = 40;
const arrows: Record<string, Point> = {
  ArrowLeft: { x: -8, y: 0 },
  ArrowRight: { x: 8, y: 0 },
  ArrowUp: { x: 0, y: -8 },
  ArrowDown: { x: 0, y: 8 },
};

interface HandleProps {
  handle: CropHandle;
  frame: { left: number; top: number; width: number; height: number };
  label: string;
  /**
   * Gets the step since the last call, not the whole way of the drag.
   */
  onMoved: (handle: CropHandle, moved: Point) => void;
  children: ReactNode;
}

function Handle({ handle, frame, label, onMoved, children }: HandleProps) {
  // Where the dragging finger was last seen, or undefined while nothing is dragged.
  const last = useRef<Point>(undefined);
  const isCorner = handle.length === 2;
  const has = (side: keyof Rect) => handle.some((own) => own === side);
  // Gives the start and length along one axis. For a frame from 100 to 300, a handle at the start
  // lies at 80 and one at the end at 280, both 40 long, and an edge between them begins at 140 and
  // is 120 long. Below a length of 80 nothing is left for the edge, and the corners alone can be
  // grasped.
  const place = (start: number, length: number, atStart: boolean, atEnd: boolean) =>
    atStart || atEnd
      ? [start + (atEnd ? length : 0) - handleSize / 2, handleSize]
      : [start + handleSize, Math.max(0, length - 2 * handleSize)];
  const [left, width] = place(frame.left, frame.width, has("left"), has("right"));
  const [top, height] = place(frame.top, frame.height, has("top"), has("bottom"));

  const drag = {
    onPointerDown({ clientX: x, clientY: y, pointerId, currentTarget }: PointerEvent) {
      if (last.current) return; // a second finger
      currentTarget.setPointerCapture(pointerId);
      last.current = { x, y };
    },
    onPointerMove({ clientX: x, clientY: y, currentTarget, pointerId }: PointerEvent) {
      if (!last.current || !currentTarget.hasPointerCapture(pointerId)) return;
      const moved = { x: x - last.current.x, y: y - last.current.y };
      // moveHandle adds each step to the frame as it stands, so the way already covered must not
      // count again.
      last.current = { x, y };
      onMoved(handle, moved);
    },
    // Capture ends after a lifted finger and after a cancelled one alike, so this one handler
    // covers both.
    onLostPointerCapture() {
      last.current = undefined;
    },
  };
  const style: CSSProperties = { left, top, width, height };
  // Edges need no focus or label, because the corners together reach all four sides by keyboard.
  if (!isCorner) return <div className={styles.handle} style={style} {...drag} />;

  function onKeyDown(event: KeyboardEvent) {
    const moved = arrows[event.key];
    if (!moved) return;
    // Keeps the arrow keys from scrolling the page. Other keys, such as Tab, have returned above
    // and work as usual.
    event.preventDefault();
    onMoved(handle, moved);
  }
  // A corner looks the same everywhere, turned outwards.
  const turned = { scale: `${has("left") ? 1 : -1} ${has("top") ? 1 : -1}` };
  return (
    <button type="button" aria-label={label} className={styles.handle} style={style} onKeyDown={onKeyDown} {...drag}>
      <span className={styles.corner} style={turned}>
        {children ?? <i />}
      </span>
    </button>
  );
}
