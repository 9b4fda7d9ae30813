import type { Calls } from "../Call";
import { readIcon } from "./readIcon";
import { sendDrawing } from "./sendDrawing";

/** The drawing and the colour of each small tool's icon, by the name in its address. */
const toolIcons: Readonly<Record<string, readonly [drawing: string, hue: number]>> = {
  humanize: ["feather", 265],
  "ai-solver": ["calculator", 150],
  "ai-search": ["search", 215],
  memo: ["notebook-pen", 40],
  "live-voice": ["audio-lines", 330],
  "voice-clone": ["audio-waveform", 300],
  "chat-pdf": ["file-text", 5],
  artifacts: ["layout-template", 170],
  "make-it-more": ["trending-up", 345],
  bots: ["bot", 190],
  "pic-this": ["camera", 100],
  "mind-map": ["network", 235],
  image: ["image", 285],
  "realtime-image": ["wand-sparkles", 315],
  "line-drawing": ["pencil-line", 20],
  Interpreting: ["languages", 235],
  "web-summary": ["book-open-text", 25],
  "web-chat": ["message-circle-more", 200],
  "youtube-mobile-icon": ["film", 0],
};

async function drawToolIcon(path: string): Promise<string | undefined> {
  const [, name = "", dark] = /([\w-]+?)(-dark|Dark)?\.png$/.exec(path) ?? [];
  const [drawing, hue] = toolIcons[name] ?? [];
  if (!drawing) return undefined;
  return readIcon(drawing, `hsl(${hue} 75% ${dark ? 72 : 46}%)`);
}

/** The addresses of an offer's picture in both themes, by their names in the reply. */
export const offerPictures = (appOrigin: string, shape: "banner" | "card" | "tile", hue: number) => ({
  banner_image_url: `${appOrigin}/assets/img/${shape}/${hue}.svg`,
  banner_image_url_dark: `${appOrigin}/assets/img/${shape}/${hue}-dark.svg`,
});

function drawOffer(path: string): string | undefined {
  const [, shape, hue, dark] = /\/(banner|card|tile)\/(\d+)(-dark)?\.svg$/.exec(path) ?? [];
  if (!hue) return undefined;
  if (shape === "tile") return drawTile(Number(hue), dark !== undefined);
  // The words on a card are dark in the light theme.
  return drawBanner(Number(hue), dark !== undefined, shape === "card" && !dark ? 0.22 : 1);
}

/** A picture with soft shapes, in whose first half words can stand. */
function drawBanner(hue: number, dark: boolean, strength: number): string {
  const light = dark ? 26 : 52;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="732" height="240" viewBox="0 0 732 240" preserveAspectRatio="none">
  <defs><linearGradient id="sky" x2="1" y2="1">
    <stop stop-color="hsl(${hue} 70% ${light}%)"/><stop offset="1" stop-color="hsl(${hue + 50} 75% ${light + 12}%)"/>
  </linearGradient></defs>
  <rect width="732" height="240" fill="url(#sky)" fill-opacity="${strength}"/>
  <g fill="#fff" fill-opacity=".16"><circle cx="610" cy="70" r="120"/><circle cx="520" cy="210" r="90"/></g>
  <g fill="#fff" fill-opacity=".5"><circle cx="650" cy="170" r="26"/><circle cx="560" cy="80" r="14"/></g>
</svg>`;
}

/** Four rounded shapes, for places with little room. */
function drawTile(hue: number, dark: boolean): string {
  const shape = (x: number, y: number, turn: number) =>
    `<rect x="${x}" y="${y}" width="76" height="76" rx="24" fill="hsl(${hue + turn} 75% ${dark ? 42 : 62}%)"/>`;
  const shapes = [shape(40, 40, 0), shape(124, 40, 25), shape(40, 124, 50), shape(124, 124, 75)];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 240 240">${shapes.join("")}</svg>`;
}

/** Pictures of the web host, under the addresses that the real service gives them. */
export const offerPictureCalls: Calls = {
  "GET /assets/icon/*": async ({ path, response }) => sendDrawing(response, await drawToolIcon(path)),
  "GET /assets/img/*": ({ path, response }) => sendDrawing(response, drawOffer(path)),
};
