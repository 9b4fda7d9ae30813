/*
 * Lists the image gallery and serves its pictures. The list is made from numbers alone; a picture
 * is painted or picked from the covers when its address is asked for, depending on `isPainted` at
 * that moment. Painted pictures are kept as promises in `painted`.
 */
import { readdir, readFile } from "node:fs/promises";
import type { Calls } from "../Call";
import { envelope } from "../envelope";
import { sendFile } from "../sendFile";
import { signedInUser } from "../sessions";
import { startThread } from "../startThread";
import { drawnExample, galleryItem } from "./examples";
import { GalleryScript } from "./GalleryScript";

/** Each thread remembers the scenes that it has painted. */
const painters = [0, 1].map(() =>
  startThread<typeof import("./example.thread").default>(new URL("example.thread.ts", import.meta.url)),
);
/** The pictures by what they show: a large gallery has the same ones many times. */
const painted = new Map<string, Promise<Uint8Array>>();

function pictureOf(number: number): Promise<Uint8Array> {
  const example = drawnExample(number);
  const name = `${example.style} ${example.words}`;
  // A scene has the same seed in every style, so it goes to the same thread, which may have
  // painted it already. Seed 8 goes to painter 0.
  const picture = painted.get(name) ?? painters[example.seed % painters.length]!(example);
  // The promise is stored at once, so requests that come meanwhile share one painting.
  painted.set(name, picture);
  // A failed painting is forgotten, so that the next request tries again. The caller still gets
  // the failure.
  picture.catch(() => painted.delete(name));
  return picture;
}

const covers = new URL("../../assets/media/imageStyles/", import.meta.url);

async function coverOf(number: number): Promise<Uint8Array> {
  const names = await readdir(covers);
  // Numbers past the last cover start over at the first.
  return readFile(new URL(names[number % names.length]!, covers));
}

export const galleryCalls: Calls = {
  "POST /image_tools/get_image_gallery": (call) => {
    signedInUser(call);
    const { appOrigin, control } = call.service;
    const { count, isPainted } = control.of(GalleryScript);
    const items = Array.from({ length: count }, (_, index) => galleryItem(appOrigin, index, isPainted));
    return envelope({ image_tool_gallery: items });
  },

  "GET /examples/*": async (call) => {
    const [, number] = /^\/examples\/(\d+)\.jpg$/.exec(call.path) ?? [];
    // The match is a text, and "0" is truthy, so picture 0 isn't refused.
    if (!number) return void call.response.writeHead(404).end();
    const { isPainted } = call.service.control.of(GalleryScript);
    await sendFile(call, await (isPainted ? pictureOf : coverOf)(Number(number)), "image/jpeg");
  },
};
