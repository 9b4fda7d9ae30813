/*
 * Collects icon addresses from the document and its manifest and passes each through
 * `realAddress`; only the host's fallback answer goes out as it came.
 */
import type { ToolPage } from "./ToolPage";

interface Favicon {
  readonly url: string;
  readonly rel: string;
}

/** The page's icons: those it links to and those of its manifest, or else its site's usual one. */
export async function getFavicons({ realAddress }: ToolPage): Promise<Favicon[]> {
  const icon = (address: string, rel: string) => ({ url: realAddress(address).href, rel: rel.toLowerCase() });
  const links = document.querySelectorAll<HTMLLinkElement>(
    "link[href][rel~='icon' i], link[href][rel^='apple-touch-icon' i]",
  );
  const found = [...links].map(({ href, rel }) => icon(href, rel));
  // A manifest that fails to load or to parse costs only its own icons, and the linked ones stay.
  const named = await manifestIcons().catch(() => []);
  found.push(...named.map((address) => icon(address, "manifest")));
  if (found.length) return found;
  const usual = await (await fetch("/_host/favicon")).text();
  return usual ? [{ url: usual, rel: "shortcut icon" }] : [];
}

async function manifestIcons(): Promise<string[]> {
  const link = document.querySelector<HTMLLinkElement>("link[href][rel~='manifest' i]");
  if (!link) return [];
  const { icons = [] } = (await (await fetch(link.href)).json()) as { icons?: { src: string }[] };
  // Relative addresses count from the manifest, not the page: `a.png` in `/x/m.json` becomes
  // `/x/a.png`.
  return icons.map(({ src }) => new URL(src, link.href).href);
}
