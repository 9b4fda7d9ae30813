import { playerBoxId, type VideoData, videoDataId } from "../watch/VideoData";
import type { ToolPage } from "./ToolPage";

interface Captions {
  readonly events?: readonly {
    readonly tStartMs?: number;
    readonly dDurationMs?: number;
    readonly segs?: readonly { readonly utf8?: string }[];
  }[];
}

/** What the host's watch page knows of its video. Nothing on other pages. */
export async function getYoutubeVideoInfo({ realAddress }: ToolPage): Promise<object | undefined> {
  const data = JSON.parse(document.getElementById(videoDataId)?.textContent ?? "null") as VideoData | null;
  if (!data) return undefined;
  const { captions, ...video } = data;
  const list = captions ? await readCaptions(captions.address).catch(() => []) : [];
  return {
    ...video,
    link: realAddress(location.href).href,
    transcript: captions && list.length ? { language: captions.language, list } : null,
    boxRect: document.getElementById(playerBoxId)!.getBoundingClientRect().toJSON(),
  };
}

/** The site refuses with an empty text, which is no JSON. */
async function readCaptions(address: string): Promise<{ text: string; start: number; dur: number }[]> {
  const { pathname, searchParams } = new URL(address, location.href);
  searchParams.set("fmt", "json3");
  // All of the site's hosts answer, and only the page's own may be read.
  const answer = await fetch(`${pathname}?${searchParams}`);
  const { events = [] } = (await answer.json()) as Captions;
  return events
    .map(({ tStartMs = 0, dDurationMs = 0, segs = [] }) => {
      const text = segs.map(({ utf8 = "" }) => utf8).join("");
      return { text: text.replace(/\s+/g, " ").trim(), start: tStartMs / 1000, dur: dDurationMs / 1000 };
    })
    .filter(({ text }) => text);
}
