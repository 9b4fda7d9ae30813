/*
 * Serves a small newspaper: a front page with teasers, a page for each article or guide, and a 404
 * page for other paths. daily looks the path up, article lays out what it finds, and teasers lists
 * what else there is to read. The answers page searches and quotes the same articles, so a change
 * to them shows there too.
 */
import { html } from "../pages/html";
import { guides } from "./guides";
import { sitePage } from "./sitePage";
import type { Site } from "./startSites";

const frame = { name: "The Daily Kettle", links: { News: "/", Tea: "/tea", Shop: "https://shop.test/" } };

export interface Article {
  /**
   * Has to differ between articles, as teasers leaves out the one being read by its title.
   */
  readonly title: string;
  /**
   * Also the teaser's text, and what the answers page says about the source.
   */
  readonly lead: string;
  /**
   * At least one: the answers page quotes the last of them right after the lead.
   */
  readonly paragraphs: readonly string[];
}

/**
 * The keys are paths on this site, used for the lookup and for links. Their order counts: the
 * teasers follow it, and the answers page falls back on the first, "/tea", when no article fits a
 * question.
 */
export const articles: Readonly<Record<string, Article>> = {
  "/tea": {
    title: "Why the second cup tastes better",
    lead: "A small tea house tried for a year to find out, and kept notes on every pot.",
    paragraphs: [
      "It began with a complaint. A guest said that the first cup was thin, while the second from the same pot was the best she had ever had. The owner, Marta Lind, wrote it down and asked the next guest, and the next.",
      "After twelve months she had 1,340 answers. Seven of ten guests liked the second cup better. The reason turned out to be dull and useful: the pot was cold. Much of the water's heat went into the china, so the leaves gave less than they could.",
      "Since then every pot in the house is rinsed with hot water first. The difference between the cups has nearly gone, and so have the complaints. What is left, she says, is patience: whoever waits for a second cup has sat for a quarter of an hour, and most things taste better then.",
      "Her advice for the kitchen at home fits on a card. Warm the pot. Take fresh water. Give black tea four minutes and green tea two, and never squeeze the leaves.",
    ],
  },
  "/bridge": {
    title: "The footbridge opens a month early",
    lead: "For the first time since the flood one can walk from the mill to the market again.",
    paragraphs: [
      "The new footbridge over the Elder opened on Friday, four weeks before the date that the town had promised. About three hundred people came to see it, and most of them walked across twice.",
      "The old bridge was lost in the spring flood two years ago. Since then the way from the mill to the market took forty minutes, by way of the motorway. Shops on both banks lost guests, and the bakery at the mill had to close.",
      "The new one stands a metre and a half higher. It's made of larch from the town's own forest, and cost 410,000, a little less than planned. The money that was saved goes into lamps, which are to follow in autumn.",
    ],
  },
  "/owls": {
    title: "Owls move into the town hall",
    lead: "The clock tower is closed until the young ones have left.",
    paragraphs: [
      "A pair of barn owls has taken the clock tower. The caretaker found them when the clock stopped at ten past four: one of them had built its nest on the works.",
      "The town has decided to let them stay. Until the end of July the clock shows ten past four, and the bells are silent. Whoever wants to see the birds can watch them from the library's second floor.",
    ],
  },
};

/**
 * Calls teasers, a const that is declared further down; that works because article runs only when
 * daily is called.
 */
const article = ({ title, lead, paragraphs }: Article) => html`
  <article>
    <h1>${title}</h1>
    <p><i>${lead}</i></p>
    ${paragraphs.map((paragraph) => html`<p>${paragraph}</p>`)}
  </article>
  <nav><h2>More</h2>${teasers(title)}</nav>`;

/**
 * Without read every article is listed, as on the front page. Beside "/tea" stand "/bridge" and
 * "/owls". Guides don't appear here.
 */
const teasers = (read?: string) =>
  Object.entries(articles)
    .filter(([, { title }]) => title !== read)
    .map(([path, { title, lead }]) => html`<h2><a href="${path}">${title}</a></h2><p>${lead}</p>`);

/** A newspaper, with articles that are worth a summary. */
export const daily: Site = ({ url: { pathname } }) => {
  // An article goes before a guide of the same path. The whole path has to match, so "/tea/"
  // doesn't find the article at "/tea".
  const found = articles[pathname] ?? guides[pathname];
  if (found) return sitePage(frame, found.title, article(found));
  if (pathname === "/") return sitePage(frame, frame.name, html`<h1>Good morning</h1>${teasers()}`);
  const missing = html`<h1>This page has moved out</h1><p>The <a href="/">front page</a> is still here.</p>`;
  return { status: 404, body: sitePage(frame, "Not found", missing) };
};
