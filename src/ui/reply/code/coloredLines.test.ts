/*
 * Runs the real highlighter and reads its markup through `readHighlighted` and `readColoredLine`,
 * so the tests depend on the form of that markup as well as on the two readers.
 */
import hljs from "highlight.js/lib/common";
import { expect, test } from "vitest";
import { readColoredLine, readHighlighted, withoutLongWords } from "./coloredLines";

test("the highlighter's colours go over line ends, and none of the code is lost", () => {
  // biome-ignore lint/suspicious/noTemplateCurlyInString: it is code
  const code = 'const a = `x\n${b < "y"}` && 1;\n\n// end';
  const lines = readHighlighted(hljs.highlight(code, { language: "js", ignoreIllegals: true }).value).map(
    readColoredLine,
  );
  expect(lines.map((line) => line.map((piece) => piece.text).join("")).join("\n")).toBe(code);
  expect(lines[0]).toContainEqual({ color: "keyword", text: "const" });
  // The template string goes on in the next line. Its span is still open at the line end, so each
  // line gets a string piece of its own.
  expect(lines[0]).toContainEqual({ color: "string", text: "`x" });
  expect(lines[1]).toContainEqual({ color: "string", text: '"y"' });
  expect(lines[3]).toEqual([{ color: "comment", text: "// end" }]);
});

test("a word of many letters doesn't hold the highlighter up, and the other lines get their colours", () => {
  // The word is over the 1,000 characters at which `withoutLongWords` drops it. The line end
  // stays, so `let` is still found at index 1.
  const code = `${"b".repeat(60_000)}\nlet c;`;
  const began = process.cpuUsage(); // what other programs take doesn't count
  const { value } = hljs.highlight(withoutLongWords(code), { language: "ts", ignoreIllegals: true });
  expect(process.cpuUsage(began).user / 1000).toBeLessThan(2000);
  expect(readColoredLine(readHighlighted(value)[1]!)).toContainEqual({ color: "keyword", text: "let" });
});
