import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import type { Plugin } from "vite";
import { type IconName, icons } from "../src/ui/theme/icons.ts";
import { signInIcons } from "../src/ui/theme/signInIcons.ts";

const pathOf = (name: string) => fileURLToPath(new URL(`../${name}`, import.meta.url));
const read = (name: string) => readFileSync(pathOf(name), "utf8");

function symbol([name, source]: [name: string, source: string]): string {
  const drawing = source.split(" ").at(-1);
  const folder = source.startsWith("own ") ? "assets/icons" : "node_modules/lucide-static/icons";
  const svg = read(`${folder}/${drawing}.svg`);
  const viewBox = /viewBox="([^"]+)"/.exec(svg)?.[1];
  const shapes = /<svg[^>]*>(.*)<\/svg>/s.exec(svg)?.[1]?.replace(/\s+/g, " ");
  const fill = source.startsWith("filled ") ? "currentColor" : "none";
  return `<symbol id="${name}" viewBox="${viewBox}" fill="${fill}">${shapes}</symbol>\n`;
}

function sprite(folder: string): string {
  const license = `<metadata><![CDATA[${read("node_modules/lucide-static/LICENSE")}]]></metadata>\n`;
  const belongs = (name: string) =>
    signInIcons.includes(name as IconName) ? folder === "sign-in" : name.startsWith(`${folder}/`);
  const drawn = Object.entries(icons).filter(([name]) => belongs(name));
  return `<svg xmlns="http://www.w3.org/2000/svg">\n${license}${drawn.map(symbol).join("")}</svg>\n`;
}

/**
 * Makes the icons of each folder one file, which the page gets as an asset: `import sprite from
 * "virtual:icons/v3/fill.svg"`. A browser reads a whole file for its first icon, so those of the sign-in page have their
 * own.
 */
export function iconSprite(): Plugin {
  const cache = pathOf("node_modules/.cache/icons");
  return {
    name: "icon-sprite",
    resolveId(id) {
      const folder = /^virtual:icons\/(.+)\.svg$/.exec(id)?.[1];
      if (!folder) return undefined;
      const file = `${cache}/${folder.replace("/", "-")}.svg`;
      mkdirSync(cache, { recursive: true });
      writeFileSync(file, sprite(folder));
      return file;
    },
  };
}
