/*
 * Checks how `sourcesOf` splits a source's text into title, address and snippet, and how it
 * numbers sources.
 */
import { expect, test } from "vitest";
import type { TextMessageData } from "../data/records/MessageContent";
import { sourcesOf } from "./replySources";

/**
 * The key "1" is where the expected number 1 comes from.
 */
const sourceIn = (text: string, sourceType = "web_search") =>
  sourcesOf({ sources: [{ key: "1", sourceType, data: { text } }] } as unknown as TextMessageData)[0];

// Brackets may nest in a title and parentheses in an address. An unbalanced address ends before
// its first closing parenthesis, and a `javascript:` one is dropped while its title stays.
test.each([
  ["[Tea](https://a.example/tea)How to\nbrew it", "Tea", "https://a.example/tea", "How to\nbrew it"],
  ["[Tea](https://a.example/Tea_(drink))A drink (hot)", "Tea", "https://a.example/Tea_(drink)", "A drink (hot)"],
  ["[Tea](https://a.example/(tea) A drink (hot)", "Tea", "https://a.example/(tea", " A drink (hot)".trim()],
  ["[[PDF] Tea](https://a.example/)\n", "[PDF] Tea", "https://a.example/", ""],
  ["[Tea](javascript:alert(1))Click", "Tea", undefined, "Click"],
  ["No link at all", "", undefined, "No link at all"],
])("%j", (text, title, address, snippet) => {
  expect(sourceIn(text)).toEqual({ number: 1, title, address, snippet });
});

test("other kinds of sources keep their numbers", () => {
  // With empty keys the place counts: the unknown kind is left out, yet the article after it is
  // still number 2.
  const sources = ["unknown", "article"].map((sourceType) => ({ key: "", sourceType, data: { text: "" } }));
  expect(sourcesOf({ sources } as unknown as TextMessageData)).toMatchObject([{ number: 2 }]);
});
