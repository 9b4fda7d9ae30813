/*
 * Checks that a remote address, a local path or a filled `pdfId` is enough, and that an empty
 * `pdfId` or no `extra` isn't.
 */
import { expect, test } from "vitest";
import { isAboutFile } from "./isAboutFile";

test.each([
  [{ remotePdfUrl: "https://files.example/a.pdf" }, true],
  [{ localPdfPath: "/a.pdf" }, true],
  [{ infoData: { readingInfo: { pdfId: "7" } } }, true],
  [{ infoData: { readingInfo: { pdfId: "" } } }, false],
  [undefined, false],
])("a conversation with %j is about a document: %s", (extra, isAbout) => {
  expect(isAboutFile({ extra })).toBe(isAbout);
});
