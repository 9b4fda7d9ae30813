// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { countSvgParts } from "./countSvgParts";

/** Each part draws the one before it ten times. */
function nested(part: (index: number, before: string) => string): string {
  // The first part refers to `#a-1`, an id that no element has, so it counts as nothing and the
  // chain ends there.
  return Array.from({ length: 8 }, (_, index) => part(index, `#a${index - 1}`)).join("");
}

// First case: 1 for the root, 3 for the group and 1 + 3 for each use make 12. In the second, the
// mask's own rect refers back to the mask, which adds 0 while it is being counted: 1 + 1 + 2 + 3 =
// 7.
test.each([
  ['<g id="a"><rect/><rect/></g><use href="#a"/><use href="#a"/>', 12],
  ['<style>.b { mask: url(#a) }</style><mask id="a"><rect class="b"/></mask><rect class="b" fill="#fff"/>', 7],
])("%s", (content, count) =>
  expect(countSvgParts(`<svg xmlns="http://www.w3.org/2000/svg">${content}</svg>`)).toBe(count),
);

test.each([
  nested((index, before) => `<g id="a${index}">${`<use href="${before}"/>`.repeat(10)}</g>`),
  nested((index, before) => `<mask id="a${index}">${`<rect style="mask: url(${before})"/>`.repeat(10)}</mask>`),
  nested((index, before) => {
    const style = `.b${index} { clip-path: url(${before}) }`;
    return `<style>${style}</style><clipPath id="a${index}">${`<rect class="b${index}"/>`.repeat(10)}</clipPath>`;
  }),
  nested((index, before) => {
    // `countCorners` splits this line at its 22 numbers and gets 23, so each level counts the one
    // before it 23 times.
    const line = `M0 0${"L1 1".repeat(10)}`;
    return `<marker id="a${index}"><path d="${line}" marker-mid="url(${before})"/></marker>`;
  }),
  '<image href="data:image/svg+xml,a"/>',
])("%.30s multiplies", (content) =>
  expect(countSvgParts(`<svg xmlns="http://www.w3.org/2000/svg">${content}</svg>`)).toBeGreaterThan(1e6),
);
