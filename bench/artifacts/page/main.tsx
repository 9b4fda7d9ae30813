/*
 * Draws an answer that grows by 40 characters a step and times each draw up to its finished
 * layout. The opening decides whether the same source lands in a block of code or in an artifact,
 * so the two kinds differ in little else. The first draw brings in the whole starting length and
 * isn't among the times returned.
 */
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { WithArtifacts } from "../../../src/chat/artifacts/WithArtifacts";
import type { MessageItemViewModel } from "../../../src/chat/MessageItemViewModel";
import { Notifier } from "../../../src/foundation/Notifier";
import { ReplyText } from "../../../src/ui/reply/ReplyText";
import "../../../src/ui/theme/base.css";

class GrowingAnswer extends Notifier {
  readonly id = "item:1";
  readonly isGenerating = true;
  text = "";
}

const line = (index: number) => `<p class="line">The ${index}th line of a page that is being written</p>\n`;
/**
 * A line has at least 65 characters, which makes 325,000 or more. That is enough for 200,000
 * characters and 60 steps of 40, which end at 202,400.
 */
const source = Array.from({ length: 5000 }, (_, index) => line(index)).join("");
const step = 40;
const openings = {
  code: "```html\n",
  artifact: "````artifact\nid: page\nname: A long page\ntype: html\ncontent: |-\n",
};

export type Kind = keyof typeof openings;

/** Lets code of so many characters grow in steps of 40, and tells how many milliseconds each step took. */
async function measureGrowth(kind: Kind, length: number, steps: number): Promise<readonly number[]> {
  const row = new GrowingAnswer();
  const place = document.getElementById("root")!.appendChild(document.createElement("div"));
  const root = createRoot(place);
  const draw = (text: string) => {
    const began = performance.now();
    flushSync(() => {
      row.text = text;
      row.notifyListenersSafely();
      root.render(
        <WithArtifacts row={row as unknown as MessageItemViewModel}>
          <ReplyText text={text} streaming />
        </WithArtifacts>,
      );
    });
    // Reading the height forces the layout, which would otherwise happen after the clock has
    // stopped.
    void place.offsetHeight;
    return performance.now() - began;
  };
  draw(openings[kind] + source.slice(0, length));
  await new Promise((resolve) => setTimeout(resolve, 1500)); // the highlighter loads
  const times: number[] = [];
  for (let index = 1; index <= steps; index++) {
    const text = openings[kind] + source.slice(0, length + index * step);
    // An engine may keep joined text in parts until somebody reads it. Reading one character lets
    // it put them together before the clock starts.
    text.charCodeAt(0);
    times.push(draw(text));
    // Timers and effects that the draw has left behind get a turn here, outside the measured time.
    await new Promise((resolve) => setTimeout(resolve));
  }
  root.unmount();
  place.remove();
  return times;
}

declare global {
  interface Window {
    measureArtifact: typeof measureGrowth;
  }
}
window.measureArtifact = measureGrowth;
