/*
 * Checks how a summary becomes the first messages of a conversation: the line that introduces it,
 * and the type and content of the summary itself. Each case overrides parts of a default video
 * summary.
 */
import { expect, test } from "vitest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { summaryMessages } from "./summaryMessages";

registerFakeServices();

const dataOf = (given: Partial<Parameters<typeof summaryMessages>[0]>) => {
  const handoff = { kind: "videoSummary", title: "T", url: "https://video.test/a", summary: "S", ...given };
  return summaryMessages(handoff, "c").map(({ co }) => ({ itemType: co!.itemType, ...co!.data }));
};

// Markdown signs in a title are escaped and its line break becomes a space. Brackets and spaces in
// an address are handled so that the link isn't cut short: `a) [b](c` gives `a%29%20[b]%28c`. A
// `javascript:` address leaves the link's target empty.
test.each([
  [{}, "Video Summary: [T](https://video.test/a)", "video_summary"],
  [{ kind: "pdfReading", title: "", url: "" }, "Doc Summary: []()", "read_enhance"],
  [{ kind: "other" }, ": [T](https://video.test/a)", "read_enhance"],
  [{ kind: "searchEnhance", question: "Q?" }, "Q?", "text"],
  [
    { title: "a](https://evil.test) <img>\n# b", url: "javascript:alert(1)" },
    "Video Summary: [a\\]\\(https\\:\\/\\/evil\\.test\\) \\<img\\> \\# b]()",
    "video_summary",
  ],
  [{ url: "https://video.test/a) [b](c" }, "Video Summary: [T](https://video.test/a%29%20[b]%28c)", "video_summary"],
])("%j begins a conversation with %j", (handoff, first, type) => {
  // The first of the three messages is passed over here.
  const [, about, summary] = dataOf(handoff);
  // In these cases only a summary of type `text` follows a question.
  expect(about).toMatchObject({ content: first, itemType: type === "text" ? "question" : "reply" });
  expect(summary).toMatchObject({ type, content: "S" });
});
