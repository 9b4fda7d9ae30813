// @vitest-environment happy-dom
import { readdirSync, readFileSync } from "node:fs";
import { describe, expect, test } from "vitest";
import type { Block, Inline } from "./Block";
import { plainText } from "./plainText";
import { ReplyReader } from "./ReplyReader";

/**
 * A new reader for each call, so nothing kept from an earlier text can colour the result. Who
 * types isn't said, so it follows `growing`: a growing text is read with the typing mark.
 */
const read = (text: string, growing = false) => new ReplyReader(false).read(text, growing);
const paragraph = (...content: Inline[]): Block => ({ type: "paragraph", content });
const strong = (...children: Inline[]): Inline => ({ type: "strong", children });
const emphasis = (...children: Inline[]): Inline => ({ type: "emphasis", children });
const maths = (tex: string, display = false): Inline => ({ type: "maths", tex, display });
const source = (number: string): Inline => ({ type: "reference", number });
const link = (href: string, ...children: Inline[]): Inline => ({ type: "link", href, children });

describe("an answer that grows", () => {
  const folder = `${import.meta.dirname}/../answers/`;
  // The file's name becomes the title of the test and its content the text. The folder is read
  // while the tests are being collected, before the first one runs.
  const realAnswers = readdirSync(folder).map((name) => [name, readFileSync(folder + name, "utf8")]);
  // These serve as their own titles. They hold marks whose meaning changes as more characters
  // arrive, such as a lone minus below a line of maths or a bracket within an address.
  const shortAnswers = [
    "设函数\\(f(x)\\)，则\n\n因\\(a\\)",
    "so\n$$\nx\n=\ny\n-\nz\n$$\nthen",
    "see [a](https://b.org/c_(d)) now",
    "press ` to begin",
    "user:id:123 is :tada:",
  ].map((text) => [text, text]);

  /** All that can be read of a text, without blanks. */
  const wordsOf = (blocks: readonly Block[]): string => blocks.map(words).join("").replace(/\s/g, "");
  // Calls `wordsOf` for blocks that hold blocks, and `wordsOf` calls it for each of them, so
  // nested lists and quotes come out in reading order. A rule has no words and gives an empty
  // string, which the filters below treat as nothing to compare.
  function words(block: Block): string {
    switch (block.type) {
      case "paragraph":
      case "heading":
        return plainText(block.content);
      case "quote":
        return wordsOf(block.blocks);
      case "list":
        return block.items.map((item) => wordsOf(item.blocks)).join("");
      case "table":
        return block.rows.flat().map(plainText).join("");
      case "footnotes":
        return block.notes.map(wordsOf).join("");
      case "html":
        return block.source.replace(/<[^>]*>/g, "");
      case "code":
        return block.text;
      case "maths":
        return block.tex;
      case "rule":
        return "";
    }
  }

  // One reader gets every beginning of the text, one character longer each time, so that what it
  // keeps between reads is tested too. The whole text read at once is the measure.
  test.each([...realAnswers, ...shortAnswers])("%s takes nothing back and ends as if at once", (_, text = "") => {
    const complete = read(text);
    const reader = new ReplyReader(false);
    const compared = new Set<Block>();
    for (let end = 1; end <= text.length; end++) {
      const blocks = reader.read(text.slice(0, end), true);
      const shown = wordsOf(blocks);
      // What is shown must be a beginning of the final words. With "ab" shown and "abc" at the end
      // it passes; a mark that was shown and later vanished would fail here.
      expect(wordsOf(complete).slice(0, shown.length)).toBe(shown);
      // Blocks above the last one are finished, and the last one stays what it is.
      const filled = blocks.filter((block) => block.type !== "footnotes" && words(block));
      // The last block may still grow, so its content isn't compared. Blocks without words are
      // left out on both sides, which keeps the indexes in step: the second filled block here is
      // the second one of the complete reply.
      for (const [index, block] of filled.slice(0, -1).entries()) {
        // Finished blocks come back as the same objects, so a look at the set spares comparing
        // them deeply again after each character. A block that was built anew isn't in the set and
        // is compared.
        if (!compared.has(block)) expect(block).toEqual(complete.filter(words)[index]);
        compared.add(block);
      }
      // The content of the last block may change but not its kind, or a paragraph would jump into
      // a table before the reader's eyes. While nothing is filled yet, both sides are undefined.
      expect(filled.at(-1)?.type).toBe(complete.filter(words)[filled.length - 1]?.type);
    }
    // A read that no longer grows drops all that was kept and starts from the first character. The
    // state of the growing reads must leave no trace in it.
    expect(reader.read(text, false)).toEqual(complete);
  });
});

// Complete texts that make a single paragraph. `toEqual` takes an undefined property for a missing
// one, so the code "npm i" needs no `color` here although the reader sets it to undefined.
test.each<[string, ...Inline[]]>([
  ['**注意：**请 **"단어"**는', strong("注意："), "请 ", strong('"단어"'), "는"],
  ["***both*** snake_case_name 3~5 or 6~9", emphasis(strong("both")), " snake_case_name 3~5 or 6~9"],
  ["\\*no\\* &amp; &#65; a<br>b", "*no* & A a", { type: "break" }, "b"],
  ["$$x+1$$ and \\(a_1*b_1*c\\)", maths("x+1", true), " and ", maths("a_1*b_1*c")],
  ["costs $5 and $10", "costs ", maths("5 and "), "10"],
  ["costs \\$5 and \\$10", "costs $5 and $10"],
  ["<Ref>2</Ref><Warning>soon</Warning>", { type: "reference", number: "2" }, { type: "status", status: "Warning" }],
  ["<ref>2</ref> <Ref>2", "<ref>2</ref> <Ref>2"],
  ["[<Ref>3</Ref>](https://a.org)", { type: "reference", number: "3", href: "https://a.org" }],
  ["`#6841EA` `npm i`", { type: "code", text: "#6841EA", color: "#6841EA" }, " ", { type: "code", text: "npm i" }],
  ["(see www.a.org/b_c_d.)", "(see ", link("http://www.a.org/b_c_d", "www.a.org/b_c_d"), ".)"],
  [":tada: at 10:30:45, user:id:123", { type: "emoji", name: "tada" }, " at 10:30:45, user:id:123"],
  ["react@19.3.1, me@a.org1 or me@a1.org.", "react@19.3.1, me@a.org1 or ", link("mailto:me@a1.org", "me@a1.org"), "."],
  ["https://a.org/\u202Eb c", link("https://a.org/b", "https://a.org/b"), " c"],
  ["“https://a.org/b”", "“", link("https://a.org/b", "https://a.org/b"), "”"],
  ["见https://a.org了解v2.0", "见", link("https://a.org", "https://a.org"), "了解v2.0"],
  ["http://例え.jp:80/例を", link("http://例え.jp:80/例を", "http://例え.jp:80/例を")],
  ["[a *b*](<c d> 'title') [x]", link("c d", "a ", emphasis("b")), " [x]"],
  ["[a](b) `c` or `d`", link("b", "a"), " ", { type: "code", text: "c" }, " or ", { type: "code", text: "d" }],
])("%s", (text, ...content) => expect(read(text)).toEqual([paragraph(...content)]));

// A number in brackets becomes a badge when it is among the known sources. Of "[1, 9, 2]" the
// unknown 9 is dropped and two badges stay, while "[9]" names no source at all and remains text.
// Code, formulas and the text of links keep their brackets.
test.each<[string, ...Inline[]]>([
  ["Hot[1], see [2][^3].", "Hot ", source("1"), ", see ", source("2"), " ", source("3"), "."],
  ["a [1, 9, 2] b [9]", "a ", source("1"), " ", source("2"), " b [9]"],
  [
    "`list[1]` $x[1]$ [1](https://a.org)",
    { type: "code", text: "list[1]" },
    " ",
    maths("x[1]"),
    " ",
    link("https://a.org", "1"),
  ],
])("numbers of sources in %s", (text, ...content) => {
  // The second argument keeps the numbers in the text, the third names the sources that exist.
  const reader = new ReplyReader(false, false, new Set(["1", "2", "3"]));
  expect(reader.read(text, false)).toEqual([paragraph(...content)]);
});

// Texts whose blocks matter. A fence round one line is drawn as code within a paragraph, one round
// two lines as a block of its own. Display maths that never closes is still maths when the text is
// complete.
test.each<[string, ...Block[]]>([
  ["so\n$$\nx^2\n\ny $$ \nthen", paragraph("so"), { type: "maths", tex: "x^2\n\ny" }, paragraph("then")],
  ["\\[\nx", { type: "maths", tex: "x" }],
  ["```sh\nnpm i\n```", paragraph({ type: "code", text: "npm i", language: "sh" })],
  ["```\na\n\tb\n```", { type: "code", text: "a\n\tb", language: "" }],
  [
    "- [x] done\n- open",
    {
      type: "list",
      ordered: false,
      items: [{ checked: true, blocks: [paragraph("done")] }, { blocks: [paragraph("open")] }],
    },
  ],
])("%s", (text, ...blocks) => expect(read(text)).toEqual(blocks));

describe("while the text grows", () => {
  const typingMark: Inline = { type: "typingMark" };

  // Each text stops at a point where its end is open, and the typing mark must follow what can
  // already be shown. A link shows its text but has no address until the address is whole. An open
  // mark doesn't wait for ever: with 401 characters behind it, the backtick is shown as text.
  test.each<[string, ...Inline[]]>([
    ["a **bold and *both", "a ", strong("bold and ", emphasis("both"))],
    ["a **bold*", "a ", strong("bold")],
    ["2*3 is about ~5", "2*3 is about ~5"],
    ["run `npm i", "run ", { type: "code", text: "npm i" }],
    ["see [the docs](https://exa", "see ", { type: "link", href: undefined, children: ["the docs"] }],
    ["see [the do", "see "],
    ["see [a](https://b.org/c_(d", "see ", { type: "link", href: undefined, children: ["a"] }],
    ["press ` to begin", "press ` to begin"],
    [`a \`${"b ".repeat(200)}c`, `a \`${"b ".repeat(200)}c`],
    [`a [${"b".repeat(200)}`, `a [${"b".repeat(200)}`],
    ["costs $5", "costs $5"],
    ["$HOME or another", "$HOME or another"],
    ["so \\(x^", "so "],
    ["so $x +", "so "],
    ["said$CITE_1", "said"],
    ["a\n| b | c |\n|--", "a"],
    ["b | c\n--|", "b"],
    ["a\n- ", "a"],
  ])("%s", (text, ...content) => expect(read(text, true)).toEqual([paragraph(...content, typingMark)]));

  // The third argument says that nobody types. The undecided end is still held back or closed as
  // in a growing text, but no typing mark is added, and an item with nothing to show is left out
  // of its list.
  test.each<[string, ...Block[]]>([
    ["so **never mix", paragraph("so ", strong("never mix"))],
    ["said$CITE_", paragraph("said")],
    ["a\n\n| b | c |\n|--", paragraph("a")],
    ["- a\n- [b", { type: "list", ordered: false, items: [{ blocks: [paragraph("a")] }] }],
  ])("%s reads the same when it was cut off there, without the typing mark", (text, ...blocks) =>
    expect(new ReplyReader(false).read(text, true, false)).toEqual(blocks),
  );

  // With one line the fence could still turn out to be code within a paragraph. Showing either
  // form too early would mean changing it later, so there is only the typing mark.
  test("code waits for its second line, which tells whether it is a block", () => {
    expect(read("```js\nlet b", true)).toEqual([paragraph(typingMark)]);
    expect(read("```js\nlet b\nb", true)).toEqual([{ type: "code", text: "let b\nb", language: "js" }]);
  });

  // The first paragraph is already finished when the definition of "b" arrives. The reader notices
  // an address it didn't know, forgets everything and reads the text once more from its start. The
  // note counts as one while its text may still come, and as plain text once the reply is
  // complete.
  test("a definition reaches back to the text before it, and a note that never comes was none", () => {
    const reader = new ReplyReader(false);
    expect(reader.read("a [b]\n\nc[^1]\n\n", true)[0]).toEqual(paragraph("a [b]"));
    const text = "a [b]\n\nc[^1]\n\n[b]: https://b.org\n";
    expect(reader.read(text, true)[0]).toEqual(paragraph("a ", link("https://b.org", "b")));
    expect(reader.read(text, false)[1]).toEqual(paragraph("c[^1]"));
  });

  // The new text doesn't begin with what the reader has finished, so its blocks must not be joined
  // to the old ones.
  test("another text in its place is read anew", () => {
    const reader = new ReplyReader(false);
    reader.read("one\n\ntwo\n\nthree", true);
    expect(reader.read("four\n\nfive\n\nsix", true)).toEqual(read("four\n\nfive\n\nsix", true));
  });

  test("what is finished stays the same object, so that it isn't drawn again", () => {
    const reader = new ReplyReader(false);
    const before = reader.read("one\n\n- two\n- three", true);
    const after = reader.read("one\n\n- two\n- three and four", true);
    // The paragraph lies above the last block, so the second read hands out the stored object
    // itself. `toBe` is needed here, since an equal copy would be drawn again.
    expect(after[0]).toBe(before[0]);
    const firstItem = ([, list]: readonly Block[]) => list?.type === "list" && list.items[0]?.blocks[0];
    expect(firstItem(after)).toHaveProperty("content", (firstItem(before) as { content: unknown }).content);
  });
});

test("thousands of marks that never close don't hold the page up", () => {
  const marks = [
    ">",
    "- ",
    "[",
    "[a](",
    '[a](b "',
    "[^",
    "*a ",
    "a* ",
    "`a``b",
    "\\(",
    "$$a ",
    "<Ref>",
    "~a~~b~~~",
    "&a",
  ];
  const addresses = ["http://a(", "http://a/)", "a@a."];
  const lines = ["\n|", "# a\nb\n", "\n$$\na", "```\na\n"];
  // Each mark stands 20,000 times in a row. If every one of them searched the rest of the text
  // again, that would be some 200 million steps, so this fails when a search starts over instead
  // of going on. The line behind them gives the text an end that differs from the marks.
  const texts = [...marks, ...addresses, ...lines, "$PAGE_1, "].map((mark) => `${mark.repeat(20_000)}\na`);
  for (const text of [...texts, `- a\n${"  b\n".repeat(20_000)}`]) {
    for (const growing of [false, true]) {
      const began = process.cpuUsage(); // what other programs take doesn't count
      read(text, growing);
      // `cpuUsage` counts in microseconds, so the limit is two seconds of computing for one read.
      // The start of the text is added to tell which mark was slow.
      expect(process.cpuUsage(began).user / 1000, text.slice(0, 20)).toBeLessThan(2000);
    }
  }
}, 60_000);

test("what is too large to be drawn shows as it was written", () => {
  // The lower rows write a single cell, but a table fills short rows up to the width of its
  // header. About ten thousand characters would thus become 666 × 2600, or 1.7 million, cells.
  const table = `${"|a".repeat(666)}\n${"|-".repeat(666)}\n${"|b\n".repeat(2600)}`;
  expect(read(table)).toMatchObject([{ type: "paragraph" }]);
  // Every line is indented two blanks deeper than the one before, which asks for 1600 lists within
  // one another.
  const lists = Array.from({ length: 1600 }, (_, level) => `${"  ".repeat(level)}- a`).join("\n");
  // Splitting gives one part more than there are lists, so at most 18 of the 1600 may have been
  // built.
  expect(JSON.stringify(read(lists)).split('"list"').length).toBeLessThan(20);
});

// The second argument hides the numbers. The blank before a hidden number goes with it, so "twice
// [1]" leaves "twice" and no gap before the full stop. The index in code and the "3" that is the
// text of a link aren't source numbers and stay.
test("numbers in brackets can be left out of the text, but never of code", () => {
  const text = "Said **twice [1]** [2]. `b[0]`, [3](https://a.org)\n\n```\nb[0]\nb[1]\n```";
  expect(new ReplyReader(false, true).read(text, false)).toEqual([
    paragraph("Said ", strong("twice"), ". ", { type: "code", text: "b[0]" }, ", ", link("https://a.org", "3")),
    { type: "code", text: "b[0]\nb[1]", language: "" },
  ]);
});
