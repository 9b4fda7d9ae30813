/*
 * Sends pages through the reader in chosen pieces and compares the bytes that come out, along with
 * the content type reported. The inserted "<x>" shows where the first tag lands, while "META" and
 * capital letters show which tags and scripts reached the callbacks. One further test drives the
 * HTML splitter alone with a huge tag, and the last takes a single piece from a stream that stays
 * open.
 */
import { PassThrough, Readable } from "node:stream";
import { buffer } from "node:stream/consumers";
import { expect, test } from "vitest";
import { HtmlParts } from "./HtmlParts";
import { PageText } from "./PageText";
import { type Tag, writeTag } from "./Tag";

/**
 * Two bytes a letter, the low one first, so a leading U+FEFF becomes ff fe, which the reader knows
 * as a mark. The case above cuts after five bytes, in the middle of "p"; without a charset in the
 * type, both pieces are joined before decoding.
 */
const wide = (text: string) => Buffer.from(text, "utf16le");

/**
 * One byte a letter: \xa4 arrives as just that byte, where a plain string would be sent as UTF-8,
 * c2 a4.
 */
const latin = (text: string) => Buffer.from(text, "latin1");

/** What comes in pieces, what goes on, and the type that it has then. Tags of metas become ones of "META". */
test.each<[string, string, (string | Buffer)[], string | Buffer, string?]>([
  ["behind the type", "text/html;charset=x", ["<!DOCT", "YPE html><html>"], "<!DOCTYPE html><x><html>"],
  ["without a type", "text/html", ["<p>", "é"], "<x><p>é", "text/html"],
  ["without a word", "text/html", [], "<x>", "text/html"],
  ["in front of what never ends", "text/html;charset=x", ["<!-- a --> ", "<!-- b"], "<!-- a --> <x><!-- b"],
  [
    "behind a mark",
    "text/html",
    ["\ufeff<?xml?><!-- é --><!doctype html>é"],
    "<?xml?><!-- é --><!doctype html><x>é",
    "text/html; charset=utf-8",
  ],
  [
    "in UTF-16",
    "text/html",
    [wide("\ufeff<p>ä").subarray(0, 5), wide("\ufeff<p>ä").subarray(5)],
    "<x><p>ä",
    "text/html; charset=utf-8",
  ],
  [
    "where other letters look like tags",
    "text/html;charset=iso-2022-jp",
    [latin("\x1b$B<meta>"), latin(" \x1b(B<p>")],
    `<x>${new TextDecoder("iso-2022-jp").decode(latin("\x1b$B<meta> \x1b(B<p>"))}`,
    "text/html; charset=utf-8",
  ],
  [
    "with the page's own encoding",
    "text/html",
    [
      latin(
        "<!--<meta charset=a>--><p title='<meta charset=b>'><script a=\xa4>b</script><meta charset=big5 a=&eacute;\xa4\xa4>",
      ),
    ],
    latin(
      `<!--<meta charset=a>--><x><p title='<meta charset=b>'><script a=\xa4>B</script><META charset="big5" a="&#233;&#20013;">`,
    ),
    "text/html; charset=big5",
  ],
  [
    "and tags that come in pieces",
    "text/html;charset=x",
    ["<!doctype a>a <", "meta b", "> <"],
    '<!doctype a><x>a <META b=""> <',
  ],
  [
    "and scripts, but no data",
    "text/html;charset=x",
    [
      "<script async>a</scr",
      "ipt><script src=b></script><SCRIPT type=x/json>",
      "c</SCRIPT><script type='module'>d<!--<script></script>--></script>e",
    ],
    "<x><script async>A</script><script src=b></script><SCRIPT type=x/json>c</SCRIPT><script type='module'>D<!--<SCRIPT></SCRIPT>--></script>e",
  ],
  [
    "and scripts in drawings, which are markup",
    "text/html;charset=utf-8",
    [
      "<svg><script>a &lt; é<!--b--></script><script><![CDATA[c < d]]></script><script/><script><b>e</b></script></svg>",
      "<math><script>f</script></math><svg/><script>a &lt;</script>",
    ],
    "<x><svg><script>A &lt; &#201;</script><script>C &lt; D</script><script/><script><b>e</b></script></svg><math><script>f</script></math><svg/><script>A &LT;</script>",
    "text/html; charset=utf-8",
  ],
  // What only looks like a tag stays, since changed it would become one.
  ...[
    `<a b='<meta>' c="<meta>" d=<meta e= "<meta>" f = '<meta>'>`,
    "<a/b='<meta>'><a b=c'd><a b''='><meta>'>",
    "<p><!--<meta>--!><!--<!--><!---><!b<meta><?b<meta></b <meta></ <meta>",
    "<title><meta></titles><meta></title ><textarea><meta></textarea><style><meta></style>",
    "<iframe><meta></iframe><noscript><meta></noscript><xmp><meta></xmp><noembed><meta></noembed>",
    "<script><!--<SCRIPT></SCRIPT><META></script>-->",
    "<svg><![CDATA[<meta>]]></svg><math><![CDATA[<meta>]]></math>",
    "<plaintext></plaintext><meta>",
  ].map((html): [string, string, string[], string] => [
    `and leaves ${html}`,
    "text/html;charset=x",
    [...html],
    `<x>${html}`,
  ]),
  [
    "and finds the tags behind such texts",
    "text/html;charset=x",
    [
      "<svg><title/><meta></svg><svg><style><meta></svg><!--><meta><!---><meta><a b=c'd><meta><p title=\"'\"><meta e='>'>",
    ],
    `<x><svg><title/><META></svg><svg><style><META></svg><!--><META><!---><META><a b=c'd><META><p title="'"><META e="&gt;">`,
  ],
])("a tag comes first %s", async (_, type, chunks, whole, told = "text/html; charset=x") => {
  // Each chunk stays a piece of its own in the stream. With a charset in the type, reading ahead
  // stops at three bytes, so a page split into single letters goes on letter by letter after the
  // third.
  const page = await PageText.read(Readable.from(chunks.map((chunk) => Buffer.from(chunk as string))), type);
  // A meta is written anew from its parsed attributes, hence charset=big5 comes out as
  // charset="big5". For other tags undefined keeps the text as it came.
  const tag = (tag: Tag) => (tag.name === "meta" ? writeTag({ ...tag, name: "META" }) : undefined);
  // Capitals show what the callback was given. In a drawing, "a &lt; é" arrives as "a < é" and
  // goes back escaped as "A &lt; &#201;"; in an ordinary script the raw "&lt;" turns into "&LT;".
  const script = async (source: Buffer) => Buffer.from(`${source}`.toUpperCase());
  const changed = page.changed("<x>", { tag, script, wait() {} });
  // As latin1 each byte is one letter, so this compares bytes, whatever the page's encoding.
  expect((await buffer(Readable.from(changed))).toString("latin1")).toBe(
    Buffer.from(whole as string).toString("latin1"),
  );
  // "x" is no encoding that TextDecoder knows: decoding falls back to UTF-8, yet the type keeps
  // the name it was given.
  expect(page.type).toBe(told);
});

test("a tag with more attributes than any honest one has doesn't hold up the process", () => {
  const html = new HtmlParts("<x>");
  const tag = `<p ${Array.from({ length: 100_000 }, (_, at) => `a${at}`).join(" ")}>`;
  // The second call passes true to end the text, so that nothing is held back for a later piece.
  const parts = [...html.add(tag), ...html.add("<script>b</script>", true)];
  expect(parts.map(({ text }) => text).join("")).toBe(`<x>${tag}<script>b</script>`);
  // The script behind the huge tag still comes out, but as plain text that no callback would get
  // to change.
  expect(parts.some(({ isScript }) => isScript)).toBe(false);
});

test("what has come of a slow page goes on at once, but for an unfinished tag", async () => {
  const body = new PassThrough();
  body.write("<p>Some words <b");
  // The body is never ended. Reading returns all the same, since the charset in the type lowers
  // what it waits for to three bytes, and 16 are there.
  const page = await PageText.read(body, "text/html; charset=utf-8");
  const changed = page.changed("<x>", { tag: () => undefined, script: async (source) => source, wait() {} });
  // Takes one piece, as a second would wait for more of the body. "<b" is held back because its
  // tag could still go on.
  expect(`${(await changed.next()).value}`).toBe("<x><p>Some words ");
});
