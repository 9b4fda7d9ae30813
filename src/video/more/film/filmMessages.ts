import type { filmSize } from "./filmSize";

/** What the film is put together from. */
export interface FilmRequest {
  readonly parts: readonly {
    readonly file: Blob;
    /** In seconds. */
    readonly seconds: number;
    readonly isVideo: boolean;
  }[];
  /** A loop of AAC packets. */
  readonly music: Blob;
  readonly size: typeof filmSize;
}

/** What comes back: how much is done, from 0 to 1, and in the end the film or the reason why there is none. */
export type FilmNews = { readonly progress: number } | { readonly film: Blob } | { readonly failure: unknown };
