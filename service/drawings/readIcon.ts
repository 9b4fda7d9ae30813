import { readFile } from "node:fs/promises";

const folder = new URL("../../node_modules/lucide-static/icons/", import.meta.url);

/** One of the icon package's drawings, on a field of 24, in the colour. */
export async function readIcon(name: string, color: string): Promise<string> {
  return (await readFile(new URL(`${name}.svg`, folder), "utf8")).replaceAll("currentColor", color);
}
