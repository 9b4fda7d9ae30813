/** What the watch page keeps of its video for the host's tools. */
export interface VideoData {
  readonly videoId: string;
  readonly title: string;
  readonly lengthSeconds: number;
  readonly description: string | null;
  readonly thumbnail: string | null;
  readonly captions?: { readonly address: string; readonly language: string } | undefined;
}

/** The element with the data, as JSON. */
export const videoDataId = "host-video";
/** The element that holds the player. */
export const playerBoxId = "host-player";
