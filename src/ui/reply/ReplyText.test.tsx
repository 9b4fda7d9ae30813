// @vitest-environment happy-dom
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, test } from "vitest";
import { ReplyText } from "./ReplyText";

/** What a reply could use to run something, to leave the page, to load something or to cover the app. */
const dangerous =
  "script, iframe, object, embed, form, link, meta, base, style, svg:not([aria-hidden]), [src], [srcset]";

// Covers raw HTML, Markdown links, autolinks, link definitions and pictures, with schemes in mixed
// case or behind an entity. The localhost picture tries the page's own origin, for which
// MarkdownImage shows a placeholder instead of asking.
test.each([
  "<script>alert(1)</script>",
  "a <img src=x onerror=alert(1)> b",
  "<img src=x onerror=alert(1)>",
  '<div onclick="alert(1)" style="position:fixed;inset:0">a</div>',
  '<svg onload="alert(1)"><a xlink:href="javascript:alert(1)">a</a></svg>',
  'a <iframe src="https://example.org"></iframe>\n\n<object data="https://example.org"></object><form action="/api"><button>a</button></form>',
  '<a href="javascript:alert(1)">a</a><a href=" JavaScript:alert(1)">a</a><a href="/api/logout">a</a>',
  "[a](javascript:alert(1)) [a](JAVASCRIPT&colon;alert(1)) [a](data:text/html,a) [a](//example.org) [a](/api/logout)",
  "<javascript:alert(1)> <data:text/html,a> [a]\n\n[a]: vbscript:a",
  "![a](javascript:alert(1)) ![a](data:image/svg+xml,a) ![a](/api/logout)",
  "![a](http://localhost:3000/api/logout)",
  '<p>a<p><table><tr><td><script>alert(1)</script><img src="x" onerror="alert(1)"></td></tr></table>',
  '`<img src=x onerror=alert(1)>` <b onmouseover="alert(1)">a</b> &lt;script&gt;alert(1)&lt;/script&gt;',
])("%s ends as harmless text", (text) => {
  const place = document.createElement("div");
  const root = createRoot(place);
  // A plain render is only scheduled. Flushing it puts the elements in place before the queries
  // below look for them.
  flushSync(() => root.render(<ReplyText text={text} />));
  expect(place.querySelector(dangerous)).toBeNull();
  // The use elements are left out because an icon drawn with one needs an href of its own.
  const attributes = [...place.querySelectorAll(":not(use)")].flatMap((element) => element.getAttributeNames());
  // Matches by the start of the name, so "on" covers onclick and onerror alike. Comparing with an
  // empty list makes a failure print the names that got through.
  expect(attributes.filter((name) => /^(on|href|style)/.test(name))).toEqual([]);
  root.unmount();
});
