import { createContext, domToCanvas, type Options } from "modern-screenshot";

/** A picture of what the page shows, as a data address. It begins with the first thing that is seen. */
export async function capture(_page: unknown, { width }: { width: number }): Promise<string> {
  const options: Options = {
    width: innerWidth,
    height: innerHeight,
    scale: width / innerWidth,
    backgroundColor: background(),
    filter: isSeen,
    timeout: 3000,
    fetchFn: pictureAt,
    ...(mayStyle() ? {} : { font: false }),
  };
  const context = await createContext(document.documentElement, { ...options, autoDestruct: true });
  const frame = mayWrite() ? undefined : document.body.appendChild(document.createElement("iframe"));
  if (frame) {
    frame.hidden = true;
    context.sandbox = frame;
  }
  const canvas = await domToCanvas(context); // takes the frame away, too
  return canvas.toDataURL("image/jpeg", 0.8);
}

/** Strict pages forbid styles and texts that become elements. Then the picture does without fonts of the page's own. */
function mayStyle(): boolean {
  const { head } = document.implementation.createHTMLDocument();
  return !!head.appendChild(document.createElement("style")).sheet;
}

function mayWrite(): boolean {
  try {
    document.createElement("iframe").srcdoc = "";
    return true;
  } catch {
    return false;
  }
}

function background(): string {
  const colors = [document.body, document.documentElement].map((it) => getComputedStyle(it).backgroundColor);
  const told = colors.find((color) => color !== "rgba(0, 0, 0, 0)");
  const isDark = matchMedia("(prefers-color-scheme: dark)").matches;
  const takesPart = getComputedStyle(document.documentElement).colorScheme.includes("dark");
  return told ?? (isDark && takesPart ? "#121212" : "white");
}

/** The copy keeps the size of each box, so what lies outside of the screen can go without moving the rest. */
function isSeen(node: Node): boolean {
  if (!(node instanceof Element)) return true;
  const { top, bottom, height } = node.getBoundingClientRect();
  return height === 0 || (top < innerHeight && bottom > 0);
}

/** The host passes pictures on where a call for them would be refused. */
async function pictureAt(url: string): Promise<string | false> {
  const picture = new Image();
  picture.src = url;
  try {
    await picture.decode();
  } catch {
    return false; // a font, or nothing
  }
  const canvas = document.createElement("canvas");
  [canvas.width, canvas.height] = [picture.naturalWidth, picture.naturalHeight];
  canvas.getContext("2d")!.drawImage(picture, 0, 0);
  return canvas.toDataURL();
}
