/*
 * Describes the offers on the home page and draws the pictures they point to. `homeOffers` writes
 * a hue, a shape and a theme into each picture's address, and the handlers below read them back
 * from the path, so nothing about a picture has to be stored. Addresses and the patterns that
 * parse them must therefore change together. Tool icons take another way: their name is looked up
 * in a table that gives a Lucide drawing and a hue.
 */
import { readFile } from "node:fs/promises";
import type { Calls } from "./Call";
import { html } from "./html";
import { localBots } from "./localBots";
import { pageLayout } from "./pageLayout";

/** The drawing and the colour of each small tool's icon, by the name in its address. */
const toolIcons: Readonly<Record<string, readonly [drawing: string, hue: number]>> = {
  humanize: ["feather", 265],
  "ai-solver": ["calculator", 150],
  "ai-search": ["search", 215],
  memo: ["notebook-pen", 40],
  "live-voice": ["audio-lines", 330],
  "voice-clone": ["audio-waveform", 300],
  "chat-pdf": ["file-text", 5],
  bots: ["bot", 190],
  "pic-this": ["camera", 100],
  Interpreting: ["languages", 235],
};

async function drawToolIcon(path: string): Promise<string | undefined> {
  // The name is matched lazily so that the suffix lands in its own group: "memo-dark.png" gives
  // "memo" and "-dark". A greedy match would take "memo-dark" as the name, which the table doesn't
  // have.
  const [, name = "", dark] = /([\w-]+?)(-dark|Dark)?\.png$/.exec(path) ?? [];
  const [drawing, hue] = toolIcons[name] ?? [];
  // An unknown name ends as a 404 in `sendDrawing`.
  if (!drawing) return undefined;
  // Resolved from this module, so the folder is found whatever directory the service is started
  // in.
  const folder = new URL("../node_modules/lucide-static/icons/", import.meta.url);
  const drawn = await readFile(new URL(`${drawing}.svg`, folder), "utf8");
  // Lucide's icons are drawn in `currentColor`, which an SVG shown as an image can't take from the
  // page, so the colour is written in. "memo" becomes hsl(40 75% 46%), and 72% in the dark theme.
  return drawn.replaceAll("currentColor", `hsl(${hue} 75% ${dark ? 72 : 46}%)`);
}

/** A picture with soft shapes, in whose first half words can stand. */
function drawBanner(hue: number, dark: boolean): string {
  const light = dark ? 26 : 52;
  // Hue 265 runs from hsl(265 70% 52%) to hsl(315 75% 64%); a hue above 360 simply wraps round.
  // The leftmost circle begins at x = 520 - 90 = 430, past the middle at 366, which leaves the
  // first half free for words.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="732" height="240" viewBox="0 0 732 240" preserveAspectRatio="none">
  <defs><linearGradient id="sky" x2="1" y2="1">
    <stop stop-color="hsl(${hue} 70% ${light}%)"/><stop offset="1" stop-color="hsl(${hue + 50} 75% ${light + 12}%)"/>
  </linearGradient></defs>
  <rect width="732" height="240" fill="url(#sky)"/>
  <g fill="#fff" fill-opacity=".16"><circle cx="610" cy="70" r="120"/><circle cx="520" cy="210" r="90"/></g>
  <g fill="#fff" fill-opacity=".5"><circle cx="650" cy="170" r="26"/><circle cx="560" cy="80" r="14"/></g>
</svg>`;
}

/**
 * Hue 20 gives "/assets/img/banner/20.svg", or "20-dark.svg" for the dark theme.
 */
const picture = (appOrigin: string, hue: number, dark = false) =>
  `${appOrigin}/assets/img/banner/${hue}${dark ? "-dark" : ""}.svg`;

/** What the home page offers beside the chat, by the names in the reply. */
export function homeOffers(appOrigin: string): Readonly<Record<string, unknown>> {
  const banner = (text: string, hue: number, link: string, jumpType: string, button: string) => ({
    text,
    banner_image_url: picture(appOrigin, hue),
    banner_image_url_dark: picture(appOrigin, hue, true),
    button_wording: button,
    jump_link: link,
    jump_type: jumpType,
    key: text,
  });
  // Takes the same arguments as `banner`, of which the second is the hue, and replaces only the
  // two addresses. The folder name "tile" is what later makes `drawOffer` choose the other shape.
  const tile = (...about: Parameters<typeof banner>) => ({
    ...banner(...about),
    banner_image_url: picture(appOrigin, about[1]).replace("banner", "tile"),
    banner_image_url_dark: picture(appOrigin, about[1], true).replace("banner", "tile"),
  });
  // The icon's file name is given apart from the key because they can differ: the key "chat_pdf"
  // goes with the icon "chat-pdf". It must be a name in `toolIcons`, or the address leads to a
  // 404.
  const tool = (key: string, title: string, icon: string, link: string, jumpType = "in_app") => ({
    key,
    title,
    icon: `${appOrigin}/assets/icon/${icon}.png`,
    icon_dark: `${appOrigin}/assets/icon/${icon}-dark.png`,
    jump_link: link,
    jump_type: jumpType,
    tag: ["recommend"],
  });
  // The words are dark in the light theme and white in the dark one, which is why `drawOffer`
  // pales only the light card.
  const card = (title: string, content: string, hue: number, link: string, jumpType: string) => ({
    title,
    content,
    title_color: "#20262E",
    title_color_dark: "#FFFFFF",
    content_color: "#545C66",
    content_color_dark: "#DFE1E2",
    banner_image_url: picture(appOrigin, hue).replace("banner", "card"),
    banner_image_url_dark: picture(appOrigin, hue, true).replace("banner", "card"),
    jump_link: link,
    jump_type: jumpType,
    key: title,
  });
  // The popular bots are the first seven of `localBots`, by uid, so the order of that list decides
  // who appears.
  return {
    banners: {
      operation_ad: [
        banner("One question, several bots", 250, "/bot_explore", "in_app", "Explore bots"),
        banner("Talk about a document", 200, "/chat_pdf", "in_app", "Choose a file"),
        banner("What keeps your chats yours", 20, `${appOrigin}/privacy`, "inner_browser", "Read"),
      ],
      discover_ad: [
        tile("Bots for every day", 160, "/bot_explore", "in_app", "Look around"),
        tile("Texts like yours", 320, `${appOrigin}/en/bypass-ai/ai-humanizer`, "browser", "Try it"),
      ],
    },
    tool_list: {
      popular_tool_list: [
        tool("humanize", "Humanize", "humanize", `${appOrigin}/en/bypass-ai/ai-humanizer`, "inner_browser"),
        tool("chat_pdf", "ChatPDF", "chat-pdf", "/chat_pdf"),
        tool("bots", "Bots", "bots", "/bot_explore"),
        tool("memo", "Memo", "memo", "/memo_list"),
        tool("ai_search", "AI Search", "ai-search", "/discovery?from=other"),
      ],
    },
    popular_bot_list: localBots.slice(0, 7).map(({ uid }) => uid),
    discover_recommend_list: [
      card("Ask several bots", "Compare what they say", 250, "/bot_explore", "in_app"),
      card("Your own bots", "All in one place", 130, "/my_bot_list", "in_app"),
      card("Chat with a PDF", "Get to the point", 200, "/chat_pdf", "in_app"),
      card("How we handle data", "In plain words", 30, `${appOrigin}/privacy`, "inner_browser"),
    ],
  };
}

/** The pictures of the offers, and the page that one of them leads to. */
export const homeOfferPages: Calls = {
  "GET /assets/icon/*": async ({ path, response }) => sendDrawing(response, await drawToolIcon(path)),
  "GET /assets/img/*": ({ path, response }) => {
    const [, hue, dark] = /(\d+)(-dark)?\.svg$/.exec(path) ?? [];
    // `hue` is still text here, so "0" counts as present and a hue of 0 is drawn.
    sendDrawing(response, hue ? drawOffer(path, Number(hue), dark !== undefined) : undefined);
  },
  "GET /en/bypass-ai/ai-humanizer": () =>
    pageLayout("Humanizer", html`<p>The local service has no tool here, only this page that says so.</p>`, "reading"),
};

/** Four rounded shapes, for who has little room. */
function drawTile(hue: number, dark: boolean): string {
  const shape = (x: number, y: number, turn: number) =>
    `<rect x="${x}" y="${y}" width="76" height="76" rx="24" fill="hsl(${hue + turn} 75% ${dark ? 42 : 62}%)"/>`;
  // Each square is 76 wide with a gap of 8 between them: 40 + 76 = 116, and the next starts at
  // 124. The last ends at 200, which leaves the same margin of 40 on each side.
  const shapes = [shape(40, 40, 0), shape(124, 40, 25), shape(40, 124, 50), shape(124, 124, 75)];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 240 240">${shapes.join("")}</svg>`;
}

/** Cards are paler than banners: their words are dark in the light theme. */
function drawOffer(path: string, hue: number, dark: boolean): string {
  if (path.includes("/tile/")) return drawTile(hue, dark);
  const drawn = drawBanner(hue, dark);
  // The searched text fits only the background's `rect`, since in the `svg` tag `viewBox` follows
  // the height. Reordering the attributes in `drawBanner` would make this replace nothing, and
  // cards would keep the full colour.
  return path.includes("/card/") && !dark
    ? drawn.replace('height="240" fill', 'height="240" fill-opacity=".22" fill')
    : drawn;
}

function sendDrawing(response: Parameters<Calls[string]>[0]["response"], drawing: string | undefined): void {
  // Without a drawing the body stays empty. Pictures may be kept for a day, so a changed drawing
  // can take that long to appear.
  response.writeHead(drawing ? 200 : 404, { "content-type": "image/svg+xml", "cache-control": "max-age=86400" });
  response.end(drawing);
}
