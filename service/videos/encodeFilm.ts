import { startThread } from "../startThread";

type Encoder = typeof import("./film.thread").default;

/** A film as MP4: from words, from the photo that it begins with, or from two. Films keep no picture waiting. */
export const encodeFilm = startThread<Encoder>(new URL("film.thread.ts", import.meta.url));
