/** The drawings on the cards of the tools. */
export const toolPictures = {
  image: new URL("../../../assets/tools/image.svg", import.meta.url).href,
  video: new URL("../../../assets/tools/video.svg", import.meta.url).href,
  realtime: new URL("../../../assets/tools/realtime.svg", import.meta.url).href,
  textToVideo: new URL("../../../assets/tools/text-to-video.svg", import.meta.url).href,
  imageToVideo: new URL("../../../assets/tools/image-to-video.svg", import.meta.url).href,
  effects: new URL("../../../assets/tools/effects.svg", import.meta.url).href,
} as const;
