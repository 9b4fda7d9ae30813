/** The name of a picture or a video that the app has made or changed: "tessor_image_2024-1-5_9-30-0.jpg". */
export function imageFileName(source: string, mediaType: string): string {
  const now = new Date();
  const date = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join("-");
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].join("-");
  const [, extension] = /\.(\w+)$/.exec(source.split("?")[0]!) ?? /^(?:image|video)\/(\w+)/.exec(mediaType) ?? [];
  const kind = mediaType.startsWith("video/") ? "video" : "image";
  return `tessor_${kind}_${date}_${time}${extension ? `.${extension}` : ""}`;
}
