import type { Fields } from "../fields";
import { places } from "../sites/answersPages";
import { articles } from "../sites/daily";

/** What the agent sends next, and how many milliseconds after the former piece. */
export interface Piece {
  readonly data: Fields;
  readonly after: number;
  /** It comes with the next one, in a list. */
  readonly joined?: boolean;
}

/** The newspaper's articles, those first that have most words of the question. */
function findArticles(question: string) {
  const words = question.toLowerCase().match(/\p{L}{5,}/gu) ?? [];
  const fit = (article: object) => {
    const text = JSON.stringify(article).toLowerCase();
    return words.reduce((count, word) => count + text.split(word).length - 1, 0);
  };
  return Object.entries(articles)
    .map(([path, article]) => [path, article, fit(article)] as const)
    .sort(([, , left], [, , right]) => right - left);
}

/** Searches the local websites and tells of it step by step, as unevenly as the real agent does. */
export function answerTo(question: string, firstNumber: number): readonly Piece[] {
  const found = findArticles(question).map(([path, { title, lead, paragraphs }]) => ({
    title,
    address: `https://daily.test${path}`,
    about: lead,
    words: [lead, ...paragraphs],
  }));
  const sources = [...found, ...places].map(({ title, address, about }, index) => ({
    title,
    site_name: new URL(address).hostname,
    favicon: null,
    url: address,
    snippet: about,
    idx: firstNumber + index,
  }));
  const last = sources.at(-1)!;
  const stage = (id: number, data: Fields, after = 1200): Piece => ({ data: { id, type: "stage", data }, after });
  const asText = (piece: Piece): Piece => ({
    ...piece,
    data: { ...piece.data, data: JSON.stringify(piece.data.data) },
  });
  const words = question.match(/\p{L}{4,}/gu) ?? [question];
  const steps: readonly Piece[] = [
    stage(10, { message: "Understanding the question" }, 600),
    asText(stage(20, { message: "Searching the web", tags: [question, words.slice(-2).join(" ")] })),
    // Out of order: it belongs behind the next one.
    { ...stage(40, { message: "Reading ", search_results: sources.slice(2, -1) }), joined: true },
    stage(30, { message: `Found ${sources.length} pages`, search_results: sources.slice(0, 2) }),
    { data: { id: 40, type: "stage", action: "append", data: { message: "what they say" } }, after: 1500 },
    stage(45, { message: "Counting words", hidden: true }, 300),
    stage(50, { message: "Putting the answer together" }, 1500),
  ];
  const lines = found.slice(0, 2).flatMap(({ words, title }, index) => [
    `### ${title}\n\n`,
    ...words.slice(0, 3).map((line, at) => {
      const mark = at === 1 ? `[${firstNumber + index}, ${last.idx}]` : `[${firstNumber + index}]`;
      return `${line} ${mark}\n\n`;
    }),
  ]);
  const pieces = lines.join("").match(/(?:\S+\s+){1,7}/g) ?? [];
  const text = pieces.map<Piece>((data, index) => ({
    data: {
      id: 60,
      type: "text",
      action: index === 0 ? "create" : "append",
      finished: index === pieces.length - 1,
      data,
    },
    after: 300,
  }));
  // The source of a number that was written before.
  const late = stage(46, { message: "Looking once more", search_results: [last] }, 100);
  return [...steps, ...text.slice(0, -3), late, ...text.slice(-3)];
}
