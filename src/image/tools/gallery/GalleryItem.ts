import { lenientList, openEnum, optional, type RecordOf, real, record, text } from "../../../foundation/record";
import { serviceCall } from "../../../foundation/requests/serviceCall";
import { ImageToolsParams } from "../../../generation/engine/ImageToolsParams";

/** The tools that the examples were made with. */
export const GalleryKeyEnum = {
  changeBackground: "changeBackground",
  editImage: "editImage",
  generateImageByScenario: "generateImageByScenario",
  imageAnimator: "imageAnimator",
  imageGenerator: "imageGenerator",
  realtimeGenerateImageByCanvas: "realtimeGenerateImageByCanvas",
  realtimeGenerateImageByText: "realtimeGenerateImageByText",
  removeBackground: "removeBackground",
  removeBrushedArea: "removeBrushedArea",
  removeObject: "removeObject",
  removeText: "removeText",
  template: "template",
  upscale: "upscale",
} as const;

/** An example of what can be made, with how it was made. */
export const GalleryItem = record("GalleryItem", {
  /** Of a film, its cover. */
  image: optional(text),
  key: optional(openEnum(GalleryKeyEnum)),
  payload: optional(ImageToolsParams),
  seq: optional(real),
  uid: optional(text),
  /** Films have one. */
  video: optional(text),
});
export type GalleryItem = RecordOf<typeof GalleryItem>;

export const getImageGallery = serviceCall("POST", "/image_tools/get_image_gallery", {
  reply: record("ImageGallery", { imageToolGallery: optional(lenientList(GalleryItem)) }),
});
