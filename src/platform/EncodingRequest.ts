/** In pixels. */
export interface ImageSize {
  readonly width: number;
  readonly height: number;
}

/** How a picture is to be written anew: drawn at this size, in this format. */
export interface EncodingRequest extends ImageSize {
  readonly image: Blob;
  readonly type: string;
  /** From 0 to 1. Formats without loss ignore it. */
  readonly quality: number;
}
