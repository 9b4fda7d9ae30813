import type { Calls, LocalService } from "../Call";
import { sendFile } from "../sendFile";
import { asDrawing } from "./asDrawing";
import { drawPicture, drawWish } from "./drawPicture";
import { styleKeys } from "./imageModels";
import { photoAt } from "./photoAt";
import { runsOf } from "./Run";

/** In pixels, of the longer side of a small picture. */
const smallSide = 360;
/** Of a picture that is sent as SVG. */
const dotsAcross = 48;
/** How many pictures stay in memory. */
const most = 60;
const drawn = new Map<string, Promise<Uint8Array>>();

/** Draws each picture once while it is remembered. */
function remember(name: string, draw: () => Promise<Uint8Array>): Promise<Uint8Array> {
  const picture = drawn.get(name) ?? draw();
  drawn.delete(name);
  drawn.set(name, picture);
  picture.catch(() => drawn.delete(name));
  if (drawn.size > most) drawn.delete(drawn.keys().next().value!);
  return picture;
}

/** Where a picture of these words lies. */
export const wordsPictureAddress = (appOrigin: string, words: string) =>
  `${appOrigin}/api/drawn/words/${encodeURIComponent(words)}.jpg`;

/** The picture that lies at a path which `pictureAddressesOf` or a style made. Undefined where there is none. */
export async function drawnPictureAt(service: LocalService, path: string): Promise<Uint8Array | undefined> {
  const [, style] = /^\/drawn\/styles\/(\w+)\.jpg$/.exec(path) ?? [];
  if (style) {
    if (!(styleKeys as readonly string[]).includes(style)) return undefined;
    const look = { seed: 4, width: 240, height: 288, style };
    return remember(path, () => drawPicture("a cat by the lake, summer day", look));
  }
  const [, words] = /^\/drawn\/words\/(.+)\.jpg$/.exec(path) ?? [];
  if (words) {
    return remember(path, () => drawPicture(decodeURIComponent(words), { seed: 1, width: 768, height: 768 }));
  }
  const [, id = "", secret, size, number] =
    /^\/drawn\/(\d+)-([\w-]+)\/(large|small)\/(\d)\.(?:jpg|svg)$/.exec(path) ?? [];
  const run = runsOf(service.state).get(id);
  if (!run || run.secret !== secret || Number(number) > run.count) return undefined;
  const { width, height, seed } = run.wish;
  const isVector = path.endsWith(".svg");
  const side = isVector ? dotsAcross : size === "small" ? smallSide : undefined;
  const scale = side ? side / Math.max(width, height) : 1;
  const wish = {
    ...run.wish,
    seed: seed + Number(number),
    width: Math.round(width * scale),
    height: Math.round(height * scale),
  };
  return remember(path, async () => {
    const picture = await drawWish(wish, await Promise.all(run.photos.map((each) => photoAt(service, each))));
    return isVector ? asDrawing(picture) : picture;
  });
}

export const drawnPictureCalls: Calls = {
  "GET /drawn/*": async (call) => {
    const picture = await drawnPictureAt(call.service, call.path);
    const type = call.path.endsWith(".svg") ? "image/svg+xml" : "image/jpeg";
    call.response.setHeader("cache-control", picture ? "private, max-age=86400" : "no-store");
    if (picture) await sendFile(call, picture, type);
    else call.response.writeHead(404).end();
  },
};
