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
  plant: ["sprout", 130],
  dish: ["utensils", 20],
  thing: ["scan-search", 215],
};

async function drawToolIcon(path: string): Promise<string | undefined> {
  const [, name = "", dark] = /([\w-]+?)(-dark|Dark)?\.png$/.exec(path) ?? [];
  const [drawing, hue] = toolIcons[name] ?? [];
  if (!drawing) return undefined;
  return readIcon(drawing, `hsl(${hue} 75% ${dark ? 72 : 46}%)`);
}

/**
 * The addresses of an offer's picture in both themes, by their names in the reply. A card is named with its icon:
 * `card/bot`.
 */
export const offerPictures = (appOrigin: string, shape: "banner" | "tile" | `card/${string}`, hue: number) => ({
  banner_image_url: `${appOrigin}/assets/img/${shape}/${hue}.svg`,
  banner_image_url_dark: `${appOrigin}/assets/img/${shape}/${hue}-dark.svg`,
});

async function drawOffer(path: string): Promise<string | undefined> {
  const [, shape, icon, hue, dark] = /\/(banner|tile|card\/([a-z-]+))\/(\d+)(-dark)?\.svg$/.exec(path) ?? [];
  if (!hue) return undefined;
  if (icon) return drawCard(icon, Number(hue), dark !== undefined);
  return (shape === "tile" ? drawTile : drawBanner)(Number(hue), dark !== undefined);
}

/** A picture with soft shapes, in whose first half words can stand. */
function drawBanner(hue: number, dark: boolean): string {
  const light = dark ? 26 : 52;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="732" height="240" viewBox="0 0 732 240" preserveAspectRatio="none">
  <defs><linearGradient id="sky" x2="1" y2="1">
    <stop stop-color="hsl(${hue} 70% ${light}%)"/><stop offset="1" stop-color="hsl(${hue + 50} 75% ${light + 12}%)"/>
  </linearGradient></defs>
  <rect width="732" height="240" fill="url(#sky)"/>
  <g fill="#fff" fill-opacity=".16"><circle cx="610" cy="70" r="120"/><circle cx="520" cy="210" r="90"/></g>
  <g fill="#fff" fill-opacity=".5"><circle cx="650" cy="170" r="26"/><circle cx="560" cy="80" r="14"/></g>
</svg>`;
}

/** A calm field for words, with a large icon below them. */
async function drawCard(icon: string, hue: number, dark: boolean): Promise<string> {
  const color = (turn: number, light: number) => `hsl(${hue + turn} 70% ${dark ? 100 - light : light}%)`;
  const drawn = (await readIcon(icon, color(0, dark ? 28 : 50))).replace('stroke-width="2"', 'stroke-width="1.2"');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="334" height="358" viewBox="0 0 167 179">
  <defs><linearGradient id="field" x2="1" y2="1">
    <stop stop-color="${color(0, 92)}"/><stop offset="1" stop-color="${color(40, 84)}"/>
  </linearGradient></defs>
  <rect width="167" height="179" fill="url(#field)"/>
  <circle cx="118" cy="130" r="62" fill="#fff" fill-opacity="${dark ? 0.06 : 0.4}"/>
  <g transform="translate(80 92) scale(3.2)">${drawn}</g>
</svg>`;
}

/** Four rounded shapes, for places with little room. */
function drawTile(hue: number, dark: boolean): string {
  const shape = (x: number, y: number, turn: number) =>
    `<rect x="${x}" y="${y}" width="76" height="76" rx="24" fill="hsl(${hue + turn} 75% ${dark ? 42 : 62}%)"/>`;
  const shapes = [shape(40, 40, 0), shape(124, 40, 25), shape(40, 124, 50), shape(124, 124, 75)];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 240 240">${shapes.join("")}</svg>`;
}

/** An address can name an icon that there isn't. */
const none = () => undefined;

/** Pictures of the web host, under the addresses that the real service gives them. */
export const offerPictureCalls: Calls = {
  "GET /assets/icon/*": async ({ path, response }) => sendDrawing(response, await drawToolIcon(path).catch(none)),
  "GET /assets/img/*": async ({ path, response }) => sendDrawing(response, await drawOffer(path).catch(none)),
};
