/** The name of a picture that the app made from another one: "tessor_image_2024-1-5_9-30-0.jpg". */
export function imageFileName(source: string, mediaType: string): string {
  const now = new Date();
  const date = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join("-");
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].join("-");
  const [, extension] = /\.(\w+)$/.exec(source.split("?")[0]!) ?? /^image\/(\w+)/.exec(mediaType) ?? [];
  return `tessor_image_${date}_${time}${extension ? `.${extension}` : ""}`;
}
