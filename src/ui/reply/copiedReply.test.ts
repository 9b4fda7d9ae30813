/*
 * Checks that markers vanish from copied text, while a plain dollar sign at a cut-off end stays.
 */
import { expect, test } from "vitest";
import { copiedReply } from "./copiedReply";

test.each([
  ["see$CITE_1$, $PAGE_2", false, "see, "],
  ["see$CITE_", true, "see"],
  ["it costs 100$", true, "it costs 100$"],
])("%s (cut off: %s) is copied as %s", (text, cutOff, copied) => expect(copiedReply(text, cutOff)).toBe(copied));
