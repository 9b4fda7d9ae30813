import type { ImageSize } from "../../platform/EncodingRequest";
import type { Rect } from "../../ui/pictures/crop/CropArea";

/** A low view, as on a phone that lies on its side, has its buttons beside the frame. The styles know it, too. */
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

/** Where the frame begins on a photo that lies so in the view. Wide photos are as a rule cut out already. */
export function photoFrame({ right, bottom }: Rect, photo: Rect): Rect {
  const [width, height] = [photo.right - photo.left, photo.bottom - photo.top];
  if (width / height >= 4 / 3) return photo;
  const half = (right - 80) / 1.5 / 2;
  return { left: 40, top: bottom / 2 - half, right: right - 40, bottom: bottom / 2 + half };
}

/** The same area where everything is so many times as large, and begins at this point. */
export function scaled({ left, top, right, bottom }: Rect, scale: number, { x, y } = { x: 0, y: 0 }): Rect {
  return { left: x + left * scale, top: y + top * scale, right: x + right * scale, bottom: y + bottom * scale };
}
