import type { ImageSize } from "../../../platform/EncodingRequest";
import type { Point } from "../ZoomGesture";

/** In px, from the start of the view or of the picture. */
export interface Rect {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

type Side = keyof Rect;
/** The sides that a handle moves: two at a corner, one at an edge. */
export type CropHandle = readonly [Side] | readonly ["top" | "bottom", "left" | "right"];

const leastSide = 40;

const widthOf = ({ left, right }: Rect) => right - left;
const heightOf = ({ top, bottom }: Rect) => bottom - top;

/** A photo behind a frame, with which a part of it is cut out. The photo always fills the frame. */
export class CropArea {
  readonly #photo: ImageSize;
  /** Where the frame may be. */
  readonly #room: Rect;
  /** The photo's size at scale 1: it fits into the view. */
  readonly #fitted: ImageSize;
  #startScale = 1;
  scale = 1;
  /** Where the photo lies in the view. */
  photoRect: Rect;
  cropRect: Rect;

  /** The frame begins where `place` wants it, as far as the photo and the margins let it. */
  constructor(photo: ImageSize, view: ImageSize, margins: Rect, place: (view: Rect, photo: Rect) => Rect) {
    this.#photo = photo;
    const { width, height } = view;
    this.#room = {
      left: margins.left,
      top: margins.top,
      right: width - margins.right,
      bottom: height - margins.bottom,
    };
    const fit = Math.min(width / photo.width, height / photo.height);
    this.#fitted = { width: photo.width * fit, height: photo.height * fit };
    this.photoRect = rectAt((width - this.#fitted.width) / 2, (height - this.#fitted.height) / 2, this.#fitted);
    const wanted = place(rectAt(0, 0, view), this.photoRect);
    this.cropRect = within(within(wanted, this.photoRect), this.#room);
    this.#zoomTo(1, middleOf(this.photoRect));
  }

  startGesture(): void {
    this.#startScale = this.scale;
  }

  /** `spread` is how far the fingers are apart, measured by their distance at the start. */
  movePhoto(moved: Point, focal: Point, spread: number): void {
    const { left, top } = this.photoRect;
    this.photoRect = this.#covering(left + moved.x, top + moved.y, sizeOf(this.photoRect));
    this.#zoomTo(this.#startScale * spread, focal);
  }

  moveHandle(handle: CropHandle, moved: Point): void {
    const { left, top, right, bottom } = this.cropRect;
    const [photo, room] = [this.photoRect, this.#room];
    const sides = {
      left: () => Math.max(photo.left, room.left, Math.min(left + moved.x, right - leastSide)),
      top: () => Math.max(photo.top, room.top, Math.min(top + moved.y, bottom - leastSide)),
      right: () => Math.min(photo.right, room.right, Math.max(right + moved.x, left + leastSide)),
      bottom: () => Math.min(photo.bottom, room.bottom, Math.max(bottom + moved.y, top + leastSide)),
    };
    const changed = handle.map((side) => [side, sides[side]()]);
    this.cropRect = { ...this.cropRect, ...Object.fromEntries(changed) };
  }

  /** What lies in the frame, in the photo's own pixels. */
  get selection(): Rect {
    const { left, top } = this.photoRect;
    const ratio = this.#photo.width / widthOf(this.photoRect);
    const { cropRect } = this;
    const across = (x: number) => Math.min(Math.max(0, (x - left) * ratio), this.#photo.width);
    const down = (y: number) => Math.min(Math.max(0, (y - top) * ratio), this.#photo.height);
    return {
      left: across(cropRect.left),
      top: down(cropRect.top),
      right: across(cropRect.right),
      bottom: down(cropRect.bottom),
    };
  }

  #zoomTo(wanted: number, focal: Point): void {
    const { width, height } = this.#fitted;
    const least = Math.max(widthOf(this.cropRect) / width, heightOf(this.cropRect) / height);
    this.scale = Math.max(wanted, least);
    const size = { width: width * this.scale, height: height * this.scale };
    const { photoRect } = this;
    // The point between the fingers stays where it is.
    const [x, y] = [(focal.x - photoRect.left) / widthOf(photoRect), (focal.y - photoRect.top) / heightOf(photoRect)];
    this.photoRect = this.#covering(
      photoRect.left - (size.width - widthOf(photoRect)) * x,
      photoRect.top - (size.height - heightOf(photoRect)) * y,
      size,
    );
  }

  /** As near to this place as the frame lets it. */
  #covering(left: number, top: number, size: ImageSize): Rect {
    const { cropRect } = this;
    return rectAt(
      Math.max(Math.min(left, cropRect.left), cropRect.right - size.width),
      Math.max(Math.min(top, cropRect.top), cropRect.bottom - size.height),
      size,
    );
  }
}

const rectAt = (left: number, top: number, { width, height }: ImageSize): Rect => ({
  left,
  top,
  right: left + width,
  bottom: top + height,
});
const sizeOf = (rect: Rect): ImageSize => ({ width: widthOf(rect), height: heightOf(rect) });
const middleOf = ({ left, top, right, bottom }: Rect): Point => ({ x: (left + right) / 2, y: (top + bottom) / 2 });

const within = (rect: Rect, room: Rect): Rect => ({
  left: Math.max(rect.left, room.left),
  top: Math.max(rect.top, room.top),
  right: Math.min(rect.right, room.right),
  bottom: Math.min(rect.bottom, room.bottom),
});
