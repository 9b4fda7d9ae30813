import styles from "./capture.module.css";

/** Browsers draw no canvas with a longer side, in px. */
const longestSide = 16_383;

/** How long pictures in it that still load are waited for, in ms. */
const patience = 10_000;

/** The picture would get larger than browsers can draw. */
export class PictureTooLargeError extends Error {}

/**
 * A picture of an element as a PNG file, in the colours and at the width that it has where it stands. The element itself
 * stays as it is, also while the picture is made.
 */
export async function capture(element: HTMLElement): Promise<Blob> {
  await loaded(element);
  const { width } = element.getBoundingClientRect();
  const desk = document.createElement("div");
  desk.className = styles.desk!;
  desk.inert = true;
  desk.style.inlineSize = `${width}px`;
  const copy = desk.appendChild(element.cloneNode(true) as HTMLElement);
  // What was never in view has only a guessed height, and the copy would begin all animations anew.
  const atRest = { contentVisibility: "visible", animation: "none", transition: "none" };
  for (const part of copy.querySelectorAll<HTMLElement>("*")) Object.assign(part.style, atRest);
  // Nothing will scroll here. Those further down would be waited for in vain.
  for (const picture of copy.querySelectorAll("img")) picture.loading = "eager";
  element.parentElement!.append(desk);
  try {
    const [{ createContext, domToBlob }, cssText, sandbox] = await Promise.all([
      import("modern-screenshot"),
      loadedFonts(),
      openBarePage(desk),
      drawIcons(copy),
    ]);
    await Promise.all([...copy.querySelectorAll("img")].map((picture) => picture.decode().catch(() => {})));
    const { height } = copy.getBoundingClientRect();
    const scale = devicePixelRatio;
    if (Math.max(width, height) * scale > longestSide) throw new PictureTooLargeError();
    const options = { width, height, scale, type: "image/png", font: { cssText }, autoDestruct: true } as const;
    return await domToBlob(Object.assign(await createContext(copy, options), { sandbox }));
  } finally {
    desk.remove();
  }
}

async function loaded(element: HTMLElement): Promise<void> {
  for (const end = Date.now() + patience; element.querySelector("[aria-busy]") && Date.now() < end; ) {
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
}

/** What tells the picture which styles an element has by itself. A page that still loads tells others in Firefox. */
async function openBarePage(desk: HTMLElement): Promise<HTMLIFrameElement> {
  const frame = document.createElement("iframe");
  frame.srcdoc = "<!doctype html><body>";
  const loaded = new Promise((resolve) => frame.addEventListener("load", resolve));
  desk.append(frame);
  await loaded;
  return frame;
}

/** Icons stand in files of their own, out of reach for a picture: their shapes take the references' place. */
async function drawIcons(copy: HTMLElement): Promise<void> {
  const files = new Map<string, Promise<Document>>();
  const read = async (file: string) =>
    new DOMParser().parseFromString(await (await fetch(file)).text(), "image/svg+xml");
  const drawings = [...copy.querySelectorAll("svg > use")].map(async (reference) => {
    const [file = "", id = ""] = reference.getAttribute("href")!.split("#");
    if (!files.has(file)) files.set(file, read(file));
    const symbol = (await files.get(file))?.getElementById(id);
    if (!symbol) return;
    const drawing = document.createElementNS("http://www.w3.org/2000/svg", "svg");
    for (const name of ["viewBox", "fill"]) drawing.setAttribute(name, symbol.getAttribute(name)!);
    drawing.append(...[...symbol.childNodes].map((shape) => document.importNode(shape, true)));
    reference.replaceWith(drawing);
  });
  await Promise.all(drawings);
}

/** The fonts in use, with their files in them. The picture can't load any. */
async function loadedFonts(): Promise<string> {
  const loaded = new Set([...document.fonts].filter(({ status }) => status === "loaded").map(nameOfFont));
  const rules = [...document.styleSheets].flatMap((sheet) =>
    [...sheet.cssRules].filter((rule) => rule instanceof CSSFontFaceRule),
  );
  const isLoaded = ({ style }: CSSFontFaceRule) => {
    const [family, weight, slant] = ["font-family", "font-weight", "font-style"].map((name) =>
      style.getPropertyValue(name),
    );
    return loaded.has(nameOfFont({ family: family!, weight: weight!, style: slant! }));
  };
  return (await Promise.all(rules.filter(isLoaded).map(withItsFile))).join("\n");
}

const weights: Readonly<Record<string, string>> = { "": "400", normal: "400", bold: "700" };

function nameOfFont({ family, weight, style }: Pick<FontFace, "family" | "weight" | "style">): string {
  return `${family.replaceAll('"', "")} ${weights[weight] ?? weight} ${style || "normal"}`;
}

async function withItsFile({ cssText, style, parentStyleSheet }: CSSFontFaceRule): Promise<string> {
  const source = style.getPropertyValue("src");
  const address = /url\("?([^")]+)"?\)/.exec(source)?.[1] ?? "";
  const file = await (await fetch(new URL(address, parentStyleSheet?.href ?? location.href))).blob();
  return cssText.replace(source, `url("${await dataAddress(file)}")`);
}

function dataAddress(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}
