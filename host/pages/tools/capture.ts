import { createContext, domToCanvas, type Options } from "modern-screenshot";
import { usedFonts } from "./usedFonts";

/** How long the page waits for its picture at a time, in ms. Slow phones need some more for a single step. */
const longestWork = 12;

/** A picture of what the page shows, as a data address. It begins with the first thing that is seen. */
export async function capture(_page: unknown, { width }: { width: number }): Promise<string> {
  const scale = width / innerWidth;
  const rest = restNowAndThen();
  const seen = await findSeen(rest);
  const cssText = await usedFonts();
  const options: Options = {
    width: innerWidth,
    height: innerHeight,
    scale,
    backgroundColor: background(),
    filter: (node) => !(node instanceof Element) || seen.has(node),
    onCloneEachNode: rest,
    includeStyleProperties: drawnProperties(),
    timeout: 3000,
    fetchFn: (url) => pictureAt(url, scale),
    font: cssText !== "" && { cssText },
  };
  // It would wait for all pictures of the page, also for those that only come when one scrolls.
  const context = await createContext<Element>(document.createElement("html"), { ...options, autoDestruct: true });
  context.node = document.documentElement;
  context.sandbox = plainPlace();
  const canvas = await domToCanvas(context); // takes the place away, too
  await rest();
  return canvas.toDataURL("image/jpeg", 0.8);
}

/** Where elements look as if nobody had styled them. Here it stands for a frame, which would cost the page much more. */
function plainPlace(): HTMLIFrameElement {
  const place = document.documentElement.appendChild(document.createElement("div"));
  Object.assign(place.style, { all: "initial", direction: "ltr", position: "fixed", contain: "strict" });
  const plain = {
    body: place.attachShadow({ mode: "closed" }),
    // The page's own kinds of elements would begin to work.
    createElement: (name: string) => document.createElement(name.includes("-") ? "span" : name),
    createElementNS: document.createElementNS.bind(document),
  };
  const view = { document: plain, getComputedStyle: getComputedStyle.bind(window) };
  return { contentWindow: view, remove: () => place.remove() } as unknown as HTMLIFrameElement;
}

function background(): string {
  const colors = [document.body, document.documentElement].map((it) => getComputedStyle(it).backgroundColor);
  const told = colors.find((color) => color !== "rgba(0, 0, 0, 0)");
  const isDark = matchMedia("(prefers-color-scheme: dark)").matches;
  const takesPart = getComputedStyle(document.documentElement).colorScheme.includes("dark");
  return told ?? (isDark && takesPart ? "#121212" : "white");
}

/** Between two steps of a long work: lets the page move on when its turn has come. */
function restNowAndThen(): () => Promise<void> {
  let begun = performance.now();
  return async () => {
    if (performance.now() - begun < longestWork) return;
    await new Promise((resolve) => setTimeout(resolve));
    begun = performance.now();
  };
}

/** The copy keeps the size of each box, so what lies outside of the screen can go without moving the rest. */
async function findSeen(rest: () => Promise<void>): Promise<ReadonlySet<Element>> {
  const seen = new Set<Element>([document.documentElement]);
  for (const element of seen) {
    for (const child of [...element.children, ...(element.shadowRoot?.children ?? [])]) {
      if (isSeen(child)) seen.add(child);
      await rest();
    }
  }
  return seen;
}

function isSeen(element: Element): boolean {
  // The copy of a film that doesn't load by itself would be waited for in vain.
  if (element instanceof HTMLVideoElement && (element.preload === "none" || !element.seekable.length)) return false;
  const { top, bottom, height } = element.getBoundingClientRect();
  if (height === 0) return getComputedStyle(element).display !== "none"; // what it holds can be larger
  return top < innerHeight && bottom > 0;
}

/** A still picture needs no animations, and each size only once. */
const drawnProperties = () =>
  [...getComputedStyle(document.documentElement)].filter(
    (name) => !/^(animation|transition|scroll)-|(^|-)(block|inline)-/.test(name),
  );

/**
 * The host passes pictures on where a call for them would be refused. They come as large as they are shown: whole photos
 * would hold up the page for seconds.
 */
async function pictureAt(url: string, scale: number): Promise<string | false> {
  const shown = [...document.images].find(({ currentSrc, src }) => [currentSrc, src].includes(url));
  const picture = shown?.complete ? shown : await loaded(url);
  const { naturalWidth, naturalHeight } = picture;
  if (!naturalWidth || !naturalHeight) return false; // a font, or nothing
  const { clientWidth, clientHeight } = shown ?? document.documentElement;
  const share = Math.min(1, scale * Math.sqrt((clientWidth * clientHeight) / (naturalWidth * naturalHeight)));
  const canvas = document.createElement("canvas");
  [canvas.width, canvas.height] = [Math.ceil(naturalWidth * share), Math.ceil(naturalHeight * share)];
  canvas.getContext("2d")!.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL();
}

function loaded(url: string): Promise<HTMLImageElement> {
  const picture = new Image();
  return new Promise((resolve) => {
    picture.onload = picture.onerror = () => resolve(picture);
    picture.src = url;
  });
}
