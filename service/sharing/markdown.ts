/*
 * Turns Markdown, with formulas in it, into Html that can stand in a page. marked splits the text,
 * the formula extension hands what it finds to KaTeX, and the renderers replace marked's own for
 * raw HTML, check boxes, links and pictures.
 */
import katex from "katex";
import { Marked, type TokenizerAndRendererExtension } from "marked";
import { Html, html } from "../pages/html";

const isWebAddress = (address: string) => /^https?:/i.test(address);

/** As MathML, which needs neither scripts nor fonts. */
const formulas: TokenizerAndRendererExtension = {
  name: "formula",
  level: "inline",
  start: (text) => text.search(/\$|\\[([]/),
  tokenizer(text) {
    const [block, ...blocks] = /^(?:\$\$([^$]+)\$\$|\\\[([\s\S]+?)\\\])/.exec(text) ?? [];
    // A price isn't a formula: in "$5, so $a^2$" the first pair has a space before its closing
    // sign, so only a^2 matches. No digit may follow the closing sign either, as in "$5-$6".
    const [inline, ...inlines] = /^(?:\$(?!\s)([^$\n]+?)(?<!\s)\$(?!\d)|\\\((.+?)\\\))/.exec(text) ?? [];
    const raw = block ?? inline;
    if (!raw) return undefined;
    return { type: "formula", raw, text: [...blocks, ...inlines].find(Boolean), displayMode: block !== undefined };
  },
  // With throwOnError off, a faulty formula doesn't fail the whole page.
  renderer: ({ text, displayMode }) =>
    katex.renderToString(text, { displayMode, output: "mathml", throwOnError: false }),
};

/** HTML in the text stays text, and only web addresses lead anywhere. */
const reader = new Marked({
  extensions: [formulas],
  renderer: {
    html: ({ text }) => html`${text}`.source,
    checkbox: ({ checked }) => (checked ? "☑ " : "☐ "),
    link({ href, tokens }) {
      const words = new Html(this.parser.parseInline(tokens));
      return isWebAddress(href) ? html`<a href="${href}" rel="noopener">${words}</a>`.source : words.source;
    },
    image: ({ href, text }) =>
      isWebAddress(href) ? html`<img src="${href}" alt="${text}">`.source : html`${text}`.source,
  },
});

export function markdown(text: string): Html {
  return new Html(reader.parse(text, { async: false }));
}
