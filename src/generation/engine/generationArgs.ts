import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { FileAttachmentType, FileAttachmentUploadStatus } from "../../foundation/enumerations";
import type { ImageAspectRadio } from "./ImageAspectRadio";
import type { ImageModel, ImageModelArgs, ImageStyle } from "./ImageModel";
import type { ImageToolsParams } from "./ImageToolsParams";
import type { CameraControlType, SpecialEffect, VideoMode, VideoModel, VideoModelArgs } from "./VideoModel";

/** A picture from words, and perhaps from another one. */
export interface TextToImageConfig {
  readonly model: ImageModel;
  /** One of the model's. */
  readonly args: ImageModelArgs;
  readonly text: string;
  readonly count?: number | undefined;
  readonly aspectRatio?: ImageAspectRadio | undefined;
  readonly imageStyle?: ImageStyle | undefined;
  readonly imageAttachment?: FileAttachmentEntity | undefined;
  /** What a run of the history was asked for. The service may not have told yet that it offers that. */
  readonly wanted?: Pick<ImageToolsParams, "modelType" | "imageStyle" | "aspectRatio" | "imageCount">;
}

/** A photo that a template changes. */
export interface ImageWorkFlowConfig {
  /** The service's key. */
  readonly template: string;
  readonly imageAttachment?: FileAttachmentEntity | undefined;
  /** A second photo, which some templates take. */
  readonly templateAttachment?: FileAttachmentEntity | undefined;
  readonly prompt?: string | undefined;
}

export interface VideoGenerationConfig {
  readonly model: VideoModel;
  /** One of the model's. */
  readonly args: VideoModelArgs;
  /** What the video begins with. */
  readonly imageAttachment?: FileAttachmentEntity | undefined;
  readonly lastFrameImageAttachment?: FileAttachmentEntity | undefined;
  /** In seconds. */
  readonly duration: number;
  readonly prompt?: string | undefined;
  readonly negativePrompt?: string | undefined;
  readonly creativeRatio?: number | undefined;
  readonly motion?: number | undefined;
  readonly seed?: number | undefined;
  readonly resolution?: string | undefined;
  readonly specialEffect?: SpecialEffect | undefined;
  readonly mode?: VideoMode | undefined;
  readonly aspectRatio?: ImageAspectRadio | undefined;
  readonly cameraControl?: CameraControlType | undefined;
  readonly cameraControlRange?: number | undefined;
}

/** What a run is to make. */
export type ImageGenerationTaskArgs =
  | { readonly kind: "textToImage"; readonly config: TextToImageConfig }
  | { readonly kind: "workflow"; readonly config: ImageWorkFlowConfig }
  | { readonly kind: "imageToVideo"; readonly config: VideoGenerationConfig }
  | { readonly kind: "textToVideo"; readonly config: VideoGenerationConfig };

/** A picture of the web, in the place of a photo of the user's. */
export function webAttachment(url: string): FileAttachmentEntity {
  const path = url.split(/[?#]/)[0]!;
  return {
    id: 0,
    digest: "",
    filename: path.slice(path.lastIndexOf("/") + 1),
    filepath: url,
    cdnUrl: url,
    progress: 1,
    status: FileAttachmentUploadStatus.uploaded,
    type: FileAttachmentType.image,
  };
}

type Upload = (photo: FileAttachmentEntity) => Promise<FileAttachmentEntity>;

/** Brings the photos that the run needs to the service. Fails when one can't get there. */
export async function withUploadedPhotos(
  args: ImageGenerationTaskArgs,
  upload: Upload,
): Promise<ImageGenerationTaskArgs> {
  const uploadAll = (...photos: readonly (FileAttachmentEntity | undefined)[]) =>
    Promise.all(photos.map((photo) => photo && upload(photo)));
  const { imageAttachment: photo } = args.config;
  if (args.kind === "workflow") {
    const [imageAttachment, templateAttachment] = await uploadAll(photo, args.config.templateAttachment);
    return { ...args, config: { ...args.config, imageAttachment, templateAttachment } };
  }
  if (args.kind === "imageToVideo") {
    const [imageAttachment, lastFrameImageAttachment] = await uploadAll(photo, args.config.lastFrameImageAttachment);
    return { ...args, config: { ...args.config, imageAttachment, lastFrameImageAttachment } };
  }
  if (args.kind === "textToVideo") return args;
  const [imageAttachment] = await uploadAll(photo);
  return { ...args, config: { ...args.config, imageAttachment } };
}
