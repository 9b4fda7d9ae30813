/*
 * Plays a video site for the app: a list of films, their pages, an embedded player, preview
 * pictures, titles as JSON and captions. The handler goes through the paths in order, from those
 * that need no film to those that do, and what remains at the end is taken for a request for
 * captions. A film's page names the address of its captions, which leads back to the same handler
 * with the same id.
 */
import { html } from "../pages/html";
import { sitePage } from "../sites/sitePage";
import type { Site } from "../sites/startSites";
import { type Film, films } from "./films";

const frame = { name: "Moving Pictures", links: { Videos: "/", Short: "https://vid.test/bread-14hrs" } };

/** "https://vid.test/ID" leads to the video. */
export const shortLinks: Site = ({ url }) => ({
  status: 303,
  headers: { location: `https://video.test/watch?v=${url.pathname.slice(1)}&from=short` },
});

const json = (body: unknown) => ({ headers: { "content-type": "application/json" }, body: JSON.stringify(body) });
/**
 * Without "v" the id is empty, and no film has that, so the request ends as not found.
 */
const idIn = (url: URL) => url.searchParams.get("v") ?? "";

function home(): string {
  const links = Object.entries(films).map(([id, { title }]) => html`<li><a href="/watch?v=${id}">${title}</a></li>`);
  // Like many sites it changes only its address, and draws the rest by itself.
  const script = html`<script>
    document.querySelector(".items").addEventListener("click", (event) => {
      event.preventDefault();
      history.pushState(null, "", event.target.href);
      document.querySelector("h1").textContent = event.target.textContent;
    });
  </script>`;
  return sitePage(frame, frame.name, html`<h1>Videos</h1><ul class="items">${links}</ul>${script}`);
}

/** With what its player is given, as the page of a large site has it among much else. */
function watchPage(id: string, film: Film): string {
  const { title, about, seconds, lines } = film;
  // Stays undefined for a film without lines, and then the page has no "captions" at all. A film
  // that refuses its captions is still listed with a track.
  const captionTracks = lines && [{ baseUrl: `https://video.test/captions?v=${id}`, languageCode: "en" }];
  // The length goes out as a text, "75" and not 75, so a reader has to convert it.
  const response = {
    videoDetails: {
      videoId: id,
      title,
      lengthSeconds: String(seconds),
      shortDescription: about,
      thumbnail: { thumbnails: [{ url: `https://video.test/vi/${id}/hqdefault.jpg` }] },
    },
    ...(captionTracks && { captions: { playerCaptionsTracklistRenderer: { captionTracks } } }),
  };
  // More script follows the JSON on the same line, so a reader has to find where the object ends
  // and can't take the rest of the line.
  return `<!doctype html><title>${title}</title><script>var ytInitialPlayerResponse = ${JSON.stringify(response)};var more = {};</script><p>The site's own player`;
}

/** Obeys "seekTo", and shows where it is. */
const player = `<!doctype html><meta charset="utf-8"><style>
  body { margin: 0; height: 100vh; display: grid; place-items: center; background: #16222f; color: #fff; font: 600 32px system-ui; }
</style><output>0 s</output><script>
  addEventListener("message", ({ data }) => {
    const { event, func, args } = JSON.parse(data);
    if (event === "command" && func === "seekTo") document.querySelector("output").textContent = args[0] + " s";
  });
</script>`;

/**
 * The hue comes from the id's first character, so a film keeps its colour: "b" is 98, and 98 * 47
 * % 360 is 286. The id mustn't be empty, which the pattern for "/vi/" ensures.
 */
const picture = (id: string) => `<svg xmlns="http://www.w3.org/2000/svg" width="480" height="360" viewBox="0 0 480 360">
  <rect width="480" height="360" fill="hsl(${(id.codePointAt(0)! * 47) % 360} 45% 40%)"/>
  <path d="M200 130 300 180 200 230Z" fill="#fff"/></svg>`;

/** A site for videos, as far as the app knows such a site. */
export const videoSite: Site = ({ url }) => {
  const { pathname, searchParams } = url;
  if (pathname === "/") return home();
  if (pathname === "/embed" && searchParams.has("url")) {
    // The id is in the address that was handed over, not in that of this request. An unknown film
    // is answered with an error inside the JSON.
    const film = films[idIn(new URL(searchParams.get("url")!))];
    return json(film ? { title: film.title } : { error: "404 Not Found" });
  }
  // The same player serves whatever id follows, even an unknown one.
  if (pathname.startsWith("/embed/")) return player;
  const [, pictured] = /^\/vi\/([^/]+)\//.exec(pathname) ?? [];
  // Comes before the search for the film, because here the id is in the path and "v" is missing.
  if (pictured) return { headers: { "content-type": "image/svg+xml" }, body: picture(pictured) };
  const id = idIn(url);
  const film = films[id];
  if (!film) return { status: 404, body: sitePage(frame, "Gone", html`<h1>This video isn't here</h1>`) };
  if (pathname === "/watch") return watchPage(id, film);
  // An empty body, not even JSON. The page was answered before this, so the refusal shows only
  // when the captions are fetched.
  if (film.refusesCaptions) return "";
  // The third line has index 2 and starts at 10000 ms. Without lines this is undefined, and the
  // JSON is just {}.
  const events = film.lines?.map((line, index) => ({
    tStartMs: index * 5000,
    dDurationMs: 5000,
    segs: [{ utf8: line }],
  }));
  return json({ events });
};
