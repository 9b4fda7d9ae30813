/** Returns the length of a clip in ms, rounded up. Fails when this browser can't play it. */
export async function readVideoDuration(file: Blob): Promise<number> {
  const video = document.createElement("video");
  video.preload = "metadata";
  video.src = URL.createObjectURL(file);
  try {
    await new Promise((resolve, reject) => {
      video.onloadedmetadata = resolve;
      video.onerror = () => reject(video.error);
    });
    if (!(video.duration > 0 && video.duration < Number.POSITIVE_INFINITY)) {
      throw new Error("Unable to get video duration");
    }
    return Math.ceil(video.duration * 1000);
  } finally {
    URL.revokeObjectURL(video.src);
    video.removeAttribute("src");
    video.load();
  }
}
