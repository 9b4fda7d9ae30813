import type { Block, Inline } from "./Block";

const notForReading = "script, style, template, noscript, svg, math";
/** Elements that run in the line. Any other one begins and ends a line of its own. */
const phrasing =
  "a, abbr, b, bdi, bdo, button, cite, code, data, del, dfn, em, font, i, img, ins, kbd, label, mark, q, s, samp, small, span, strong, sub, sup, td, th, time, u, var";

/**
 * Turns a block of HTML into blocks of the reply. Headings, paragraphs, lists, links, pictures and emphasis keep their
 * meaning, of everything else only the text stays. Nothing of the HTML itself gets into the page.
 */
export function convertHtml(source: string): readonly Block[] {
  return convertBlocks(new DOMParser().parseFromString(source, "text/html").body);
}

function convertBlocks(parent: Element): readonly Block[] {
  const blocks: Block[] = [];
  let line: Inline[] = [];
  const endLine = () => {
    if (line.some((piece) => typeof piece !== "string" || piece.trim()))
      blocks.push({ type: "paragraph", content: line });
    line = [];
  };
  for (const node of parent.childNodes) {
    if (!(node instanceof Element) || node.matches(phrasing)) {
      line.push(...convertInline(node));
      continue;
    }
    endLine();
    if (/^h[123]$/.test(node.localName)) {
      blocks.push({ type: "heading", level: Number(node.localName[1]), content: convertChildren(node) });
    } else if (node.matches("ul, ol")) {
      const items = [...node.children].map((item) => ({ blocks: convertBlocks(item) }));
      blocks.push({ type: "list", ordered: node.localName === "ol", items });
    } else if (!node.matches(notForReading)) {
      blocks.push(...convertBlocks(node));
    }
  }
  endLine();
  return blocks;
}

function convertChildren(parent: Element): readonly Inline[] {
  return [...parent.childNodes].flatMap(convertInline);
}

function convertInline(node: Node): readonly Inline[] {
  if (node instanceof Text) {
    if (!node.parentElement?.closest("pre")) return [node.data.replace(/\s+/g, " ")];
    return node.data.split("\n").flatMap((line, index) => (index > 0 ? [{ type: "break" }, line] : line));
  }
  if (!(node instanceof Element) || node.matches(notForReading)) return [];
  const children = () => convertChildren(node);
  switch (node.localName) {
    case "strong":
    case "b":
      return [{ type: "strong", children: children() }];
    case "em":
    case "i":
      return [{ type: "emphasis", children: children() }];
    case "a":
      return [{ type: "link", href: node.getAttribute("href") ?? undefined, children: children() }];
    case "img": {
      const src = node.getAttribute("src");
      return src ? [{ type: "image", src, alt: node.getAttribute("alt") ?? "" }] : [];
    }
    case "br":
      return [{ type: "break" }];
    default:
      return [...children(), node.matches("td, th") ? " " : ""];
  }
}
