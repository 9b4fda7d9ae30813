import { cutRect } from "./cutRect";

/** In pixels of the picture as it is shown. */
export interface PictureArea {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Draws a part of a picture as a file of its own. */
export async function cutOut(address: string, { x, y, width, height }: PictureArea): Promise<Blob> {
  const image = new Image();
  image.src = address;
  await image.decode();
  return cutRect(image, { left: x, top: y, right: x + width, bottom: y + height });
}
