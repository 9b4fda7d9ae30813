import type { Rect } from "../../ui/pictures/crop/CropArea";

export interface QuestionPhoto {
  readonly image: ImageBitmap;
  /** What lay in the camera's frame, in the photo's pixels. */
  readonly area?: Rect;
}
