/** 1 where an element's lines run to the right, -1 where they run to the left. */
export function lineDirection(element: Element): 1 | -1 {
  return getComputedStyle(element).direction === "rtl" ? -1 : 1;
}
