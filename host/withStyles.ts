import { readFile } from "node:fs/promises";
import { join } from "node:path";

/**
 * Puts the app's own styles into its page, for browsers that have none of the app's files yet: they draw nothing before
 * the styles are there. The link stays, but off, since code that comes later looks there for what the page has already.
 */
export async function withStyles(html: string, folder: string): Promise<string> {
  const [link, file] = /<link rel="stylesheet"[^>]* href="\/(.+?)">/.exec(html) ?? [];
  if (!link || !file) return html;
  const styles = await readFile(join(folder, file), "utf8");
  return html.replace(link, () => `<style>${styles}</style>${link.replace("<link", "<link disabled")}`);
}
