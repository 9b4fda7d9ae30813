/// <reference path="./highlightJs.d.ts" />
import hljs from "highlight.js/lib/common";
import dart from "highlight.js/lib/languages/dart";
import dockerfile from "highlight.js/lib/languages/dockerfile";
import elixir from "highlight.js/lib/languages/elixir";
import haskell from "highlight.js/lib/languages/haskell";
import latex from "highlight.js/lib/languages/latex";
import matlab from "highlight.js/lib/languages/matlab";
import powershell from "highlight.js/lib/languages/powershell";
import scala from "highlight.js/lib/languages/scala";
import { answerRequests } from "../../../platform/workerRequests";
import { type HighlightRequest, readHighlighted, withoutLongWords } from "./coloredLines";

/**
 * The property names become the names that the languages are registered under, so renaming one
 * changes which requests find it. A language that is neither here nor in the common set gets an
 * empty answer, and its code stays plain.
 */
const more = { dart, dockerfile, elixir, haskell, latex, matlab, powershell, scala };
// Must run before the first request is answered, since `getLanguage` finds only what is registered
// by then.
for (const [name, language] of Object.entries(more)) hljs.registerLanguage(name, language);

/** The code in its colours, or nothing for a language that the highlighter doesn't know. */
answerRequests(async ({ code, language }: HighlightRequest) =>
  hljs.getLanguage(language)
    ? readHighlighted(hljs.highlight(withoutLongWords(code), { language, ignoreIllegals: true }).value)
    : [],
);
