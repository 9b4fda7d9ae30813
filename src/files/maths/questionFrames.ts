import type { ImageSize } from "../../platform/EncodingRequest";
import type { Rect } from "../../ui/pictures/crop/CropArea";

/** Whether the buttons stand beside the frame, as on a phone that lies on its side. The styles have the same rule. */
export function isLow({ width, height }: ImageSize): boolean {
  return height < 480 && width > height;
}

/** How far the frame stays from the view's edges, because of the buttons there. */
export function frameMargins(view: ImageSize): Rect {
  return isLow(view) ? { left: 64, top: 16, right: 152, bottom: 48 } : { left: 0, top: 70, right: 0, bottom: 140 };
}

/** The frame in the camera's picture: for a question of a few lines, in the middle of what the buttons leave free. */
export function cameraFrame(view: ImageSize): Rect {
  const { width, height } = view;
  const room = frameMargins(view);
  if (isLow(view)) return { ...room, right: width - room.right, bottom: height - room.bottom };
  const middle = (height - 141.8) / 2;
  const half = Math.min((width - 80) / 1.5 / 2, middle - room.top);
  return { left: 40, top: middle - half, right: width - 40, bottom: middle + half };
}

/** Where the frame begins. `photo` is the photo's place in the view. A wide one is framed whole: most are cropped. */
export function photoFrame({ right, bottom }: Rect, photo: Rect): Rect {
  const [width, height] = [photo.right - photo.left, photo.bottom - photo.top];
  if (width / height >= 4 / 3) return photo;
  const half = (right - 80) / 1.5 / 2;
  return { left: 40, top: bottom / 2 - half, right: right - 40, bottom: bottom / 2 + half };
}

/** The area after everything has become `scale` times as large and was moved by `x` and `y`. */
export function scaled({ left, top, right, bottom }: Rect, scale: number, { x, y } = { x: 0, y: 0 }): Rect {
  return { left: x + left * scale, top: y + top * scale, right: x + right * scale, bottom: y + bottom * scale };
}
