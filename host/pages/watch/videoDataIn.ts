import type { VideoData } from "./VideoData";

/** What the site's player is given, as far as it's needed here. */
interface PlayerResponse {
  readonly videoDetails?: {
    readonly title?: string;
    readonly lengthSeconds?: string;
    readonly shortDescription?: string;
    readonly thumbnail?: { readonly thumbnails?: readonly { readonly url: string }[] };
  };
  readonly captions?: {
    readonly playerCaptionsTracklistRenderer?: {
      readonly captionTracks?: readonly {
        readonly baseUrl: string;
        readonly languageCode: string;
        /** "asr" was written by a machine. */
        readonly kind?: string;
      }[];
    };
  };
}

/** The JSON object that begins there. */
function objectAt(source: string, start: number): string {
  const parts = /"(?:\\.|[^"\\])*"|[{}]/gs;
  parts.lastIndex = start;
  let depth = 0;
  for (let part = parts.exec(source); part; part = parts.exec(source)) {
    if (part[0] === "{") depth += 1;
    if (part[0] === "}") depth -= 1;
    if (depth === 0) return source.slice(start, parts.lastIndex);
  }
  throw new Error("The page ends within the video's data.");
}

function playerResponseIn(html: string): PlayerResponse | undefined {
  const found = /ytInitialPlayerResponse\s*=\s*(?=([{']))/.exec(html);
  if (!found) return undefined;
  const start = found.index + found[0].length;
  if (found[1] === "{") return JSON.parse(objectAt(html, start));
  // Phones get it as a text in a script.
  const [, text = ""] = /'((?:\\.|[^'\\])*)'/sy.exec(html.slice(start)) ?? [];
  return JSON.parse(
    text.replace(/\\(?:x([\da-f]{2})|(.))/gis, (_all, code, sign) =>
      code ? String.fromCharCode(Number.parseInt(code, 16)) : sign,
    ),
  );
}

/** What the site's watch page says of its video. Undefined when it has another thing to say, such as a question. */
export function videoDataIn(html: string, videoId: string): VideoData | undefined {
  const { videoDetails, captions } = playerResponseIn(html) ?? {};
  if (!videoDetails?.title) return undefined;
  const { title, lengthSeconds, shortDescription, thumbnail } = videoDetails;
  const tracks = captions?.playerCaptionsTracklistRenderer?.captionTracks ?? [];
  const track = tracks.find(({ kind }) => kind !== "asr") ?? tracks[0];
  return {
    videoId,
    title,
    lengthSeconds: Math.trunc(Number(lengthSeconds)) || 0,
    description: shortDescription ?? null,
    thumbnail: thumbnail?.thumbnails?.at(-1)?.url ?? null,
    captions: track && { address: track.baseUrl, language: track.languageCode },
  };
}
