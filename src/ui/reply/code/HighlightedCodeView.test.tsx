// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { drawInTest } from "../../../foundation/drawInTest";
import { HighlightedCodeView } from "./HighlightedCodeView";

/**
 * Hoisted, because `vi.mock` runs ahead of the imports and `connectWorker` is called as soon as
 * `useColoredLines` loads.
 */
const askHighlighter = vi.hoisted(() => vi.fn());
vi.mock("../../../platform/workerRequests", () => ({ connectWorker: () => askHighlighter }));

test.each([
  ["are there", () => Promise.resolve([])],
  ["can't be had", () => Promise.reject(new Error("offline"))],
])("a picture of the text waits for a code's colours until they %s", async (_outcome, answer) => {
  // An empty answer and a failure both end the wait: the hook stores the code either way, and
  // `isBusy` looks at that, not at the lines.
  askHighlighter.mockImplementation(answer);
  const place = drawInTest(<HighlightedCodeView code={"let a;\nlet b;"} language="js" />);
  expect(place.querySelector("[aria-busy]")).not.toBeNull();
  await vi.waitFor(() => expect(place.querySelector("[aria-busy]")).toBeNull());
});
