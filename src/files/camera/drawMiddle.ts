/** Draws the middle of what a video shows. Width and height are in the video's own pixels. */
export function drawMiddle(video: HTMLVideoElement, width: number, height: number): OffscreenCanvas {
  const canvas = new OffscreenCanvas(Math.round(width), Math.round(height));
  const [left, top] = [(canvas.width - video.videoWidth) / 2, (canvas.height - video.videoHeight) / 2];
  canvas.getContext("2d")!.drawImage(video, left, top);
  return canvas;
}
