// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { drawInTest } from "../../../foundation/drawInTest";

// The test's document has no doctype, without which nothing is drawn.
Object.defineProperty(document, "compatMode", { value: "CSS1Compat" });
const { default: DrawnFormula } = await import("./DrawnFormula");

test("a formula that waits for its frame says so: a picture of the text must not miss it", async () => {
  let now = 0;
  vi.spyOn(performance, "now").mockImplementation(() => (now += 10)); // each takes a frame of its own
  const formulas = ["x", "y"].map((tex) => <DrawnFormula key={tex} tex={tex} display={false} />);
  const place = drawInTest(formulas);
  const states = () => [...place.children].map((it) => [it.ariaBusy, it.querySelector(".katex") !== null]);
  const drawn = [null, true];
  expect(states()).toEqual([drawn, ["true", false]]);
  await vi.waitFor(() => expect(states()).toEqual([drawn, drawn]));
});
