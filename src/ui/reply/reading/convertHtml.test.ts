// @vitest-environment happy-dom
import { expect, test } from "vitest";
import type { Block } from "./Block";
import { convertHtml } from "./convertHtml";

/**
 * Takes the type of the content from the paragraph's member of the `Block` union.
 */
const paragraph = (...content: (Block & { type: "paragraph" })["content"]): Block => ({ type: "paragraph", content });

// Stars stay text, since HTML isn't read as Markdown here. Headings below the third level become
// paragraphs, and a line break within "pre" leaves an empty piece before the bold one. The last
// case expects no blocks at all.
test.each<[string, ...Block[]]>([
  ["<div><p>a <b>c</b> *d*</p></div>", paragraph("a ", { type: "strong", children: ["c"] }, " *d*")],
  [
    "<ul>\n <li>a</li>\n <li>b</li>\n</ul>",
    { type: "list", ordered: false, items: [{ blocks: [paragraph("a")] }, { blocks: [paragraph("b")] }] },
  ],
  ['<a href="https://a.org" onclick="x()">a</a>', paragraph({ type: "link", href: "https://a.org", children: ["a"] })],
  ["<h2>a</h2><h4>b</h4>c", { type: "heading", level: 2, content: ["a"] }, paragraph("b"), paragraph("c")],
  ["<pre>a  b\n<b>c</b></pre>", paragraph("a  b", { type: "break" }, "", { type: "strong", children: ["c"] })],
  ["<!-- a --><div><script>b</script><style>c</style></div>"],
])("%s", (html, ...blocks) => expect(convertHtml(html)).toEqual(blocks));
