import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import type { Plugin } from "vite";
import { signInIcons } from "../src/account/signInIcons.ts";
import { type IconName, icons } from "../src/ui/theme/icons.ts";

const pathOf = (name: string) => fileURLToPath(new URL(`../${name}`, import.meta.url));
const read = (name: string) => readFileSync(pathOf(name), "utf8");

/** The drawing's `viewBox`, and its shapes without the element around them. */
function readDrawing(name: IconName): readonly [viewBox: string, shapes: string] {
  const source = icons[name];
  const folder = source.startsWith("own ") ? "assets/icons" : "node_modules/lucide-static/icons";
  const svg = read(`${folder}/${source.split(" ").at(-1)}.svg`);
  const [, viewBox, shapes] = /<svg[^>]*viewBox="([^"]+)"[^>]*>(.*)<\/svg>/s.exec(svg)!;
  return [viewBox!, shapes!.replace(/\s+/g, " ")];
}

function symbol(name: IconName): string {
  const [viewBox, shapes] = readDrawing(name);
  const fill = icons[name].startsWith("filled ") ? "currentColor" : "none";
  return `<symbol id="${name}" viewBox="${viewBox}" fill="${fill}">${shapes}</symbol>\n`;
}

function sprite(folder: string): string {
  const license = `<metadata><![CDATA[${read("node_modules/lucide-static/LICENSE")}]]></metadata>\n`;
  const names = (Object.keys(icons) as IconName[]).filter((name) => name.startsWith(`${folder}/`));
  return `<svg xmlns="http://www.w3.org/2000/svg">\n${license}${names.map(symbol).join("")}</svg>\n`;
}

/** The icons of the sign-in page: the name and attributes of each shape. */
function signInDrawings(): string {
  const attributesIn = (tag: string) =>
    Object.fromEntries(Array.from(tag.matchAll(/([\w-]+)="([^"]*)"/g), ([, name, value]) => [name, value]));
  const elementsOf = (name: IconName) =>
    Array.from(readDrawing(name)[1].matchAll(/<(\w+)[^>]*>/g), ([tag, element]) => [element, attributesIn(tag)]);
  return JSON.stringify(Object.fromEntries(signInIcons.map((name) => [name, elementsOf(name)])));
}

/**
 * Makes the icons of each folder one file, which the page gets as an asset: `import sprite from
 * "virtual:icons/v3/fill.svg"`. Browsers open such a file as a document of its own, which takes a while, so the sign-in
 * page has the drawings of its icons in its code: `import drawings from "virtual:icons/sign-in.json"`.
 */
export function iconSprite(): Plugin {
  const cache = pathOf("node_modules/.cache/icons");
  return {
    name: "icon-sprite",
    resolveId(id) {
      const [, name, type] = /^virtual:icons\/(.+)\.(svg|json)$/.exec(id) ?? [];
      if (!name) return undefined;
      const file = `${cache}/${name.replace("/", "-")}.${type}`;
      mkdirSync(cache, { recursive: true });
      writeFileSync(file, type === "svg" ? sprite(name) : signInDrawings());
      return file;
    },
  };
}
