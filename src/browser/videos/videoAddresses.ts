/** The site whose videos are summarised, by the hosts that play a part in it. */
interface VideoSite {
  /** All names below it belong to the site, too. */
  readonly domain: string;
  /** Of its short links. */
  readonly shortHost: string;
  readonly mainHost: string;
  readonly phoneHost: string;
  readonly pictureHost: string;
  /** Tells the titles of videos. */
  readonly titleHost: string;
}

const sites: readonly VideoSite[] = [
  {
    domain: "youtube.com",
    shortHost: "youtu.be",
    mainHost: "www.youtube.com",
    phoneHost: "m.youtube.com",
    pictureHost: "i.ytimg.com",
    titleHost: "noembed.com",
  },
  // The local service's.
  {
    domain: "video.test",
    shortHost: "vid.test",
    mainHost: "video.test",
    phoneHost: "video.test",
    pictureHost: "video.test",
    titleHost: "video.test",
  },
];

interface VideoAddress {
  readonly site: VideoSite;
  readonly id: string;
}

function videoAt({ hostname, pathname, searchParams }: URL): VideoAddress | undefined {
  const site = sites.find(({ domain, shortHost }) => hostname === shortHost || `.${hostname}`.endsWith(`.${domain}`));
  if (!site) return undefined;
  const [, inPath] = /^\/(?:v|embed|u\/\w)\/([^/]*)/i.exec(pathname) ?? [];
  const id = hostname === site.shortHost ? pathname.slice(1) : (inPath ?? searchParams.get("v") ?? "");
  return /^[\w-]{11}$/.test(id) ? { site, id } : undefined;
}

/** The first video whose address stands in a text, with or without "https://". */
export function videoIn(text: string): VideoAddress | undefined {
  for (const word of text.split(/\s+/)) {
    const address = /^https?:\/\//i.test(word) ? word : `https://${word}`;
    const video = URL.canParse(address) ? videoAt(new URL(address)) : undefined;
    if (video) return video;
  }
  return undefined;
}

export const youtubeVideoId = (text: string): string | undefined => videoIn(text)?.id;

/** Whether the site shows a video there with all that belongs to it, and not its player alone. */
export const isWatchAddress = (url: URL): boolean => url.pathname === "/watch" && videoAt(url) !== undefined;
