import { Readable } from "node:stream";
import { buffer } from "node:stream/consumers";
import { expect, test } from "vitest";
import { PageText } from "./PageText";

const wide = (text: string) => Buffer.from(text, "utf16le");

test.each<[string, string, (string | Buffer)[], string | Buffer, string]>([
  [
    "behind the type",
    "text/html;charset=x",
    ["<!DOCT", "YPE html><html>"],
    "<!DOCTYPE html><x><html>",
    "text/html;charset=x",
  ],
  ["without a type", "text/html", ["<p>", "é"], "<x><p>é", "text/html"],
  [
    "behind a mark",
    "text/html",
    ["\ufeff<!-- é --><!doctype html>é"],
    "\ufeff<!-- é --><!doctype html><x>é",
    "text/html",
  ],
  [
    "in UTF-16",
    "text/html",
    [wide("\ufeff<p>ä").subarray(0, 5), wide("\ufeff<p>ä").subarray(5)],
    wide("\ufeff<x><p>ä"),
    "text/html",
  ],
  [
    "with the page's own encoding",
    "text/html",
    ["<meta charset=big5>"],
    "<x><META charset=big5>",
    "text/html; charset=big5",
  ],
  [
    "and tags that come in pieces",
    "text/html;charset=x",
    ["<!doctype a>a <", "meta b", "> <"],
    "<!doctype a><x>a <META b> <",
    "text/html;charset=x",
  ],
  [
    "and nothing that only looks like a tag",
    "text/html;charset=x",
    [
      "<!doctype a>",
      ..."<a b='<meta>' c=\"<meta>\"><!--<meta>--><title><meta></title><!b<meta><svg><title/><meta d='>'><!--><meta>",
    ],
    "<!doctype a><x><a b='<meta>' c=\"<meta>\"><!--<meta>--><title><meta></title><!b<meta><svg><title/><META d='>'><!--><META>",
    "text/html;charset=x",
  ],
  [
    "and scripts, but no data",
    "text/html;charset=x",
    [
      "<script async>a</scr",
      "ipt><script src=b></script><SCRIPT type=x/json>",
      "c</SCRIPT><script type='module'>d</script>e",
    ],
    "<x><script async>A</script><script src=b></script><SCRIPT type=x/json>c</SCRIPT><script type='module'>D</script>e",
    "text/html;charset=x",
  ],
])("a tag comes first %s", async (_, type, chunks, whole, told) => {
  const page = await PageText.read(Readable.from(chunks.map((chunk) => Buffer.from(chunk as string))), type);
  const tag = (tag: string) => tag.replace("meta", "META");
  const script = async (source: Buffer) => Buffer.from(`${source}`.toUpperCase());
  const changed = page.changed("<x>", { tag, script, wait() {} });
  expect((await buffer(Readable.from(changed))).toString("latin1")).toBe(
    Buffer.from(whole as string).toString("latin1"),
  );
  expect(page.typeWith(type)).toBe(told);
});
