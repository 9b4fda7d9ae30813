import { isProbablyReaderable, Readability } from "@mozilla/readability";
import type { ToolPage } from "./ToolPage";

interface PageDetail {
  readonly title: string;
  /** What the page is about, without what stands around it. */
  readonly content: string;
  readonly fullContent: string;
  readonly url: string;
}

const blocks = "p, h1, h2, h3, h4, h5, h6, li, tr, pre, blockquote, figcaption, br, dt, dd";

export function getPageDetail({ realAddress }: ToolPage): PageDetail {
  // biome-ignore lint/performance/useDomNodeTextContent: with its lines, and without what nobody sees
  const fullContent = document.body.innerText.trim();
  const article = readArticle();
  return {
    title: article?.title || document.title,
    content: article?.text || fullContent,
    fullContent,
    url: realAddress(location.href).href,
  };
}

function readArticle(): { title: string; text: string } | undefined {
  if (!isProbablyReaderable(document)) return undefined;
  try {
    const copy = document.cloneNode(true) as Document;
    const found = new Readability(copy, { serializer: textIn }).parse();
    return found ? { title: found.title ?? "", text: found.content ?? "" } : undefined;
  } catch {
    return undefined; // the page's own rules can forbid what this needs
  }
}

/** Without a place on the screen, text has no lines by itself. */
function textIn(node: Node): string {
  for (const block of (node as Element).querySelectorAll(blocks)) block.append("\n");
  return (node.textContent ?? "")
    .replace(/[^\S\n]+/g, " ")
    .replace(/ ?\n\s*/g, "\n")
    .trim();
}
