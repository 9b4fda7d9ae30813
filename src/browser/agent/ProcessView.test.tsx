// @vitest-environment happy-dom
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, onTestFinished, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { ProcessView, type ProcessViewProps } from "./ProcessView";

// The props below have no `search` and no `agent`, which the real card would read while drawing.
vi.mock("./ProcessStepsCard", () => ({ ProcessStepsCard: () => null }));

test("an answer comes in letter by letter, and is there as a whole when the agent has finished", async () => {
  registerFakeServices();
  const place = document.createElement("div");
  const root = createRoot(place);
  onTestFinished(() => root.unmount());
  const show = (data: string, status: string) => {
    const process = { question: "", sources: [], answer: { data }, status };
    const props = { process, isLast: true, numbers: new Set() } as unknown as ProcessViewProps;
    flushSync(() => root.render(<ProcessView {...props} />));
    return place.querySelector("section")!.textContent;
  };
  // `whole` goes on from `begun`, as a growing answer does. Its 200 repetitions make 2800 letters,
  // so "now." is still far off when the first of them are seen.
  const [begun, whole] = ["The bridge", `The bridge ${"stands higher ".repeat(200)}now.`];
  expect(show(begun, "running")).toContain(begun);
  expect(show(whole, "running")).not.toContain("stands higher");
  await expect.poll(() => place.textContent).toContain("stands higher");
  expect(place.textContent).not.toContain("now.");
  // With the status no longer at work, typing is off, and the rest has to be there in the same
  // render, without polling.
  expect(show(whole, "success")).toContain("now.");
});
