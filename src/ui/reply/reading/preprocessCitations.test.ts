/*
 * Runs each text through `preprocessCitations` twice, once with badges shown and once with
 * citations hidden.
 */
import { expect, test } from "vitest";
import { preprocessCitations } from "./preprocessCitations";

const tag = (number: number) => `<Ref>${number}</Ref>`;

// Spaces around a tag are exact: the one before "." goes in the second row, but ".5" keeps both,
// since a word character follows the dot.
test.each([
  ["nothing to do", "nothing to do", "nothing to do"],
  ["see$CITE_{2}.", `see ${tag(2)}.`, "see."],
  ["see$CITE_{2} .5", `see ${tag(2)}  .5`, "see .5"],
  ["see$CITE_1$CITE_2", `see ${tag(1)}  ${tag(2)} `, "see"],
  ["$CITE_12$ $CITE_12} $CITE_{12", ` ${tag(12)}   ${tag(12)}   ${tag(12)} `, "  "],
  ["$PAGE_1, $PAGE_4 done", " done", " done"],
  ["$PAGE_1,$PAGE_4", ",", ","],
  ["KEY_SUMM a KEY_SUGG: b KEY_SUGGESTION", " a  b ESTION", " a  b ESTION"],
  ["$CITE_ without a number", "$CITE_ without a number", "$CITE_ without a number"],
])("%s", (text, shown, hidden) => {
  expect(preprocessCitations(text, false)).toBe(shown);
  expect(preprocessCitations(text, true)).toBe(hidden);
});
