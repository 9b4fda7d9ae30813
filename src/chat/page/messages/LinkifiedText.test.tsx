/*
 * Checks which parts of a text become links by rendering it to static markup.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { LinkifiedText } from "./LinkifiedText";

test.each([
  ["see https://example.com/a?b=1, please", "see [https://example.com/a?b=1], please"],
  ["(www.example.com/guide).", "([https://www.example.com/guide])."],
  ["请访问https://example.com了解更多", "请访问[https://example.com]了解更多"],
  ["HTTP://EXAMPLE.COM and http://b.org", "[HTTP://EXAMPLE.COM] and [http://b.org]"],
  ["a.b, 3.5 and me@example.com stay", "a.b, 3.5 and me@example.com stay"],
  ["javascript:alert(1) https://", "javascript:alert(1) https://"],
])("the addresses in %o", (text, linked) => {
  const html = renderToStaticMarkup(<LinkifiedText text={text} />);
  expect(html.replace(/<a href="(.*?)">.*?<\/a>/g, "[$1]")).toBe(linked);
});
