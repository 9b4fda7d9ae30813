/*
 * Answers questions with a page made from the newspaper's articles or from a published answer. A
 * new question is stored under a random id, and the page's script puts that id into the address,
 * so a reload shows the stored question instead of asking it anew. An id in the address is looked
 * up among the published searches first, then among the stored ones.
 */
import type { Call, Calls } from "../Call";
import { Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import type { State } from "../State";
import { publishedSearch } from "../search/publishedSearches";
import { signedInUser } from "../sessions";
import { type Article, articles } from "./daily";

/** A question that somebody has asked on the answers page. */
export interface Search {
  readonly question: string;
  /** Missing where nobody was signed in. */
  readonly userUid?: string;
  readonly askedAt: number;
}

export const searches = (state: State) => state.table<Search>("searches");

export interface Source {
  readonly title: string;
  readonly address: string;
  readonly about: string;
}

/** Where the other local sites are known for something, beside the newspaper's articles. */
export const places: readonly Source[] = [
  { title: "Cup & Pot", address: "https://shop.test/", about: "Cups, pots and all that belongs to tea, with prices." },
  { title: "Radio Kettle", address: "https://radio.test/", about: "Ten minutes of sound, and a film." },
  { title: "Walkers' Club", address: "https://club.test/", about: "For members, who sign in by a link." },
];

export const answersPages: Calls = {
  "GET /answers": (call) => {
    const question = (call.query.get("q") ?? "").trim();
    const id = crypto.randomUUID();
    const userUid = userUidOf(call);
    // Without a user the field is left out. Where it is set, the search completion compares it
    // with the caller's uid to find their own questions.
    searches(call.service.state).set(id, { question, askedAt: Date.now(), ...(userUid && { userUid }) });
    return answersPage(question, id);
  },
  "GET /answers/*": ({ service, path, query }) => {
    // Published ids can hold a colon: "en-4%3A2" in the address is "en-4:2" here.
    const id = decodeURIComponent(path.split("/")[2] ?? "");
    const published = publishedSearch(id);
    if (published) return answersPage(published.question, id, published.answer);
    // The address's own q helps where the id is found in neither place.
    return answersPage(searches(service.state).get(id)?.question ?? query.get("q") ?? "", id);
  },
};

/**
 * Asking needs no session, so a refusal by signedInUser becomes undefined here instead of ending
 * the call.
 */
function userUidOf(call: Call): string | undefined {
  try {
    return signedInUser(call).uid;
  } catch {
    return undefined;
  }
}

function answersPage(question: string, id: string, known = ""): string {
  const fitting = findArticles(question);
  // Without a fitting article the newspaper's first one steps in, so that the page still has
  // something to tell.
  const found = fitting.length ? fitting : Object.entries(articles).slice(0, 1);
  const sentences = known
    ? known.split(/\n+/)
    : [
        ...(fitting.length ? [] : ["No page here tells of that. This is what people read today:"]),
        ...found.map(([, { lead, paragraphs }]) => `${lead} ${paragraphs.at(-1)}`),
      ];
  const sources: readonly Source[] = [
    ...found.map(([path, { title, lead }]) => ({ title, address: `https://daily.test${path}`, about: lead })),
    ...places,
  ];
  // Becomes a string in the page's script. JSON.stringify escapes the quotes, and each "<" is
  // escaped further down, since a closing script tag in the question would end the script even
  // inside a string.
  const address = JSON.stringify(
    `/answers/${encodeURIComponent(id)}?${new URLSearchParams({ platform: "tessor", q: question })}`,
  );
  return pageLayout(
    `${question} - Tessor Search`,
    html`
      ${new Html(`<script>history.replaceState(null, "", ${address.replaceAll("<", "\\u003c")});</script>`)}
      <section>${sentences.map((sentence) => html`<p>${sentence}</p>`)}</section>
      <h2>Sources</h2>
      <ol>
        ${sources.map(({ title, address, about }) => html`<li><a href="${address}">${title}</a><p>${about}</p></li>`)}
      </ol>
      <form action="/answers"><label>Ask something else <input name="q" required></label><button>Ask</button></form>`,
    "reading",
    question,
  );
}

/** Those that share words with the question. */
function findArticles(question: string): readonly (readonly [path: string, Article])[] {
  // Runs of three or more letters of any script, looked up as parts of words: "owl" finds "Owls".
  // A question without such a run fits no article.
  const words = question.toLowerCase().match(/\p{L}{3,}/gu) ?? [];
  return Object.entries(articles).filter(([, article]) =>
    words.some((word) => JSON.stringify(article).toLowerCase().includes(word)),
  );
}
