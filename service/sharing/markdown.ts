import { Marked } from "marked";
import { Html, html } from "../pages/html";

const isWebAddress = (address: string) => /^https?:/i.test(address);

/** HTML in the text stays text, and only web addresses lead anywhere. */
const reader = new Marked({
  renderer: {
    html: ({ text }) => html`${text}`.source,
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
