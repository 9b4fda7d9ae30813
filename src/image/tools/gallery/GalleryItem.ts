import { list, optional, type RecordOf, real, record, text } from "../../../foundation/record";
import { serviceCall } from "../../../foundation/requests/serviceCall";
import { ImageToolsParams } from "../../engine/ImageToolsParams";

/** An example of what can be made, with how it was made. */
export const GalleryItem = record("GalleryItem", {
  /** Of a film, its cover. */
  image: optional(text),
  /** The tool that made it. */
  key: optional(text),
  payload: optional(ImageToolsParams),
  seq: optional(real),
  uid: optional(text),
  /** Films have one. */
  video: optional(text),
});
export type GalleryItem = RecordOf<typeof GalleryItem>;

export const getImageGallery = serviceCall("POST", "/image_tools/get_image_gallery", {
  reply: record("ImageGallery", { imageToolGallery: optional(list(GalleryItem)) }),
});
