/*
 * Runs tables of texts through the two link gates and through the check that tells a typed address
 * from search words.
 */
import { expect, test } from "vitest";
import { isUrlOrIpText, outsideAddress, webAddress } from "./webAddresses";

// Parsing drops the leading blank and the line break, so " java\nscript:" is read as javascript:
// and fails by its scheme.
test.each([
  ["https://example.com/a?b=c", true, true],
  ["HTTP://example.com", true, true],
  ["mailto:somebody@example.com", false, true],
  ["tel:+491234", false, true],
  ["javascript:alert(1)", false, false],
  [" java\nscript:alert(1)", false, false],
  ["data:text/html,<script>", false, false],
  ["blob:https://example.com/1", false, false],
  ["file:///etc/passwd", false, false],
  ["//example.com", false, false],
  ["example.com", false, false],
])("%j may be opened inside: %s, outside: %s", (link, inside, outside) => {
  expect([webAddress(link) !== undefined, outsideAddress(link) !== undefined]).toEqual([inside, outside]);
});

test.each([
  ["www.example.com", true],
  ["https://a.example.com:8080/path?q=1", true],
  ["http://10.0.0.1:80/x", true],
  ["10.0.0.1", false],
  ["word", false],
  ["example.c", false],
  ["two words.com", false],
])("isUrlOrIpText(%j) is %s", (text, expected) => {
  expect(isUrlOrIpText(text)).toBe(expected);
});
