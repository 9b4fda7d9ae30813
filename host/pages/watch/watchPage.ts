import type { IncomingMessage } from "node:http";
import { Readable } from "node:stream";
import { videoIn } from "../../../src/browser/videos/videoAddresses";
import type { Settings } from "../../settings";
import { bufferUpTo, unpacked } from "../bodies";
import { escapeHtml } from "../Tag";
import type { Found } from "../Visits";
import { playerBoxId, type VideoData, videoDataId } from "./VideoData";
import { videoDataIn } from "./videoDataIn";

const longestPage = 20 * 2 ** 20;

const style = `
  :root { color-scheme: light dark; font: 16px/1.5 system-ui, sans-serif; }
  body { margin: 0; color: light-dark(#20262e, #dfe1e2); background: light-dark(#fff, #1b1c1d); }
  #${playerBoxId} { position: sticky; top: 0; height: min(56.25vw, 60vh); background: #000; }
  iframe { display: block; width: 100%; height: 100%; border: 0; }
  main { padding: 16px; overflow-wrap: anywhere; }
  h1 { margin: 0 0 12px; font-size: 18px; line-height: 1.4; }
  p { margin: 0; white-space: pre-wrap; }
`;

function watchPageOf(video: VideoData | undefined, title: string, player: string): string {
  const data = JSON.stringify(video ?? null).replaceAll("<", "\\u003c");
  const name = escapeHtml(title);
  return `<!doctype html><html><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>${name}</title><style>${style}</style>
<script type="application/json" id="${videoDataId}">${data}</script></head>
<body><div id="${playerBoxId}">${player}</div>
<main><h1 dir="auto">${name}</h1><p dir="auto">${escapeHtml(video?.description ?? "")}</p></main></body></html>`;
}

/**
 * The site's player would hardly run under another name. So its watch addresses show a page of the host's own, with the
 * player that the site has for other people's pages, and with what the site says of the video. `hold` is told how much
 * memory the site's own page takes.
 */
export async function watchPage(found: Found, { localSites }: Settings, hold: (size: number) => void): Promise<Found> {
  const html = (await bufferUpTo(longestPage, unpacked(found.answer), hold)).toString();
  const { id, site } = videoIn(found.url.href)!;
  const video = videoDataIn(html, id);
  const title = video?.title ?? id;
  const origin = `https://${site.mainHost}`;
  // Without a referrer the player refuses to play.
  const frame = `<iframe src="${origin}/embed/${id}?enablejsapi=1&amp;playsinline=1" title="${escapeHtml(title)}" allow="autoplay; encrypted-media; fullscreen; picture-in-picture" allowfullscreen referrerpolicy="strict-origin-when-cross-origin"></iframe>`;
  const isLocal = localSites[site.mainHost] !== undefined;
  // The bridge gives all frames in the document names of their own, and doesn't look into such a root.
  const real = `<template shadowrootmode="open"><style>${style}</style>${frame}</template>`;
  const page = watchPageOf(video, title, isLocal ? frame : real);
  const answer = Object.assign(Readable.from(Buffer.from(page)), {
    statusCode: 200,
    headers: { "content-type": "text/html; charset=utf-8" },
  });
  return { ...found, answer: answer as unknown as IncomingMessage, ...(!isLocal && { player: origin }) };
}
