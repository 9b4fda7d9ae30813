import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { onTestFinished } from "vitest";

/** For tests: draws outside of any page, and ends with the test. What came later would find no browser any more. */
export function drawInTest(content: ReactNode): HTMLElement {
  const place = document.createElement("div");
  const root = createRoot(place);
  onTestFinished(() => root.unmount());
  flushSync(() => root.render(content));
  return place;
}
