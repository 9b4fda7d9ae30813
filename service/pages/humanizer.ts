/*
 * Serves a form that swaps stiff phrases for plain ones by a fixed table. GET shows it empty; POST
 * passes the sent text to the same page, which repeats it in the field and puts the rewritten text
 * below. Nothing is stored between the two.
 */
import type { Calls } from "../Call";
import { text } from "../fields";
import { html } from "./html";
import { pageLayout } from "./pageLayout";

/** How stiff texts put it, and how people do. */
const plainWords: Readonly<Record<string, string>> = {
  "in order to": "to",
  "due to the fact that": "because",
  "at this point in time": "now",
  "a large number of": "many",
  "with regard to": "about",
  furthermore: "also",
  additionally: "also",
  consequently: "so",
  therefore: "so",
  utilize: "use",
  commence: "start",
  assistance: "help",
  individuals: "people",
  "it is": "it's",
  "that is": "that's",
  "i am": "I'm",
  "we are": "we're",
  "you are": "you're",
  "do not": "don't",
  "does not": "doesn't",
  "is not": "isn't",
  "will not": "won't",
  cannot: "can't",
};
/**
 * The keys go into the pattern unescaped, so a key with a special character would need escaping.
 * The word boundaries leave "utilized" alone, although "utilize" is a key.
 */
const stiffWords = new RegExp(`\\b(?:${Object.keys(plainWords).join("|")})\\b`, "gi");

function humanize(words: string): string {
  return words.replace(stiffWords, (found) => {
    // The pattern ignores case but the table doesn't, so its keys must be lower-case.
    const plain = plainWords[found.toLowerCase()]!;
    // Keeps a capital at the start: "In order to" becomes "To".
    return /^\p{Lu}/u.test(found) ? plain.charAt(0).toUpperCase() + plain.slice(1) : plain;
  });
}

const page = (words = "") =>
  pageLayout(
    "Humanizer",
    html`
      <p>Paste a text that sounds stiff, and read it as people would say it.</p>
      <form method="post">
        <textarea name="text" rows="7" required aria-label="Text">${words}</textarea>
        <button>Humanize</button>
      </form>
      ${words ? [html`<h2>In plain words</h2><section style="white-space: pre-wrap">${humanize(words)}</section>`] : []}
    `,
    "reading",
  );

/** Rewrites texts. It knows some stiff words, and no more. */
export const humanizerPages: Calls = {
  "GET /en/bypass-ai/ai-humanizer": () => page(),
  "POST /en/bypass-ai/ai-humanizer": ({ body }) => page(text(body, "text")),
};
