import { code } from "@streamdown/code";
import { math } from "@streamdown/math";
import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import Markdown from "react-markdown";
import rehypeHighlight from "rehype-highlight";
import rehypeKatex from "rehype-katex";
import remarkGfm from "remark-gfm";
import remarkMath from "remark-math";
import { Streamdown } from "streamdown";
import "../../../src/foundation/register";
import type { PageHandle } from "../../../src/ui/pages/StackEntry";
import { CurrentPage } from "../../../src/ui/pages/usePage";
import { ReplyText } from "../../../src/ui/reply/ReplyText";
import "../../../src/ui/theme/base.css";

// Without the answer that has footnotes: for its sake the peer would read the whole text anew each time.
const answers = Object.values(
  import.meta.glob<string>(["../../../src/ui/reply/answers/*.txt", "!**/history.txt"], {
    query: "?raw",
    import: "default",
    eager: true,
  }),
).join("\n\n");

// Made once: a new object would have it draw every block again.
const streamdownPlugins = { code, math };

/** Pictures fly from the page that they stand in. */
const page = {} as PageHandle;

const renderers = {
  reply: (text: string) => (
    <CurrentPage value={page}>
      <ReplyText text={text} streaming />
    </CurrentPage>
  ),
  streamdown: (text: string) => (
    <Streamdown plugins={streamdownPlugins} isAnimating>
      {text}
    </Streamdown>
  ),
  "react-markdown": (text: string) => (
    <Markdown remarkPlugins={[remarkGfm, remarkMath]} rehypePlugins={[rehypeKatex, rehypeHighlight]}>
      {text}
    </Markdown>
  ),
} satisfies Record<string, (text: string) => ReactNode>;

export type Renderer = keyof typeof renderers;

const step = 40;
const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/**
 * Lets a reply of so many characters grow through the same answers in steps of 40, and tells how many milliseconds
 * each step took until the browser had laid it out.
 */
async function measureGrowth(renderer: Renderer, length: number, steps: number): Promise<readonly number[]> {
  const before = answers.repeat(Math.ceil(length / answers.length)).slice(-length);
  const place = document.getElementById("root")!.appendChild(document.createElement("div"));
  const root = createRoot(place);
  const draw = (text: string) => {
    const began = performance.now();
    flushSync(() => root.render(renderers[renderer](text)));
    void place.offsetHeight;
    return performance.now() - began;
  };
  draw(before);
  await pause(1500); // maths and highlighting load
  const times: number[] = [];
  for (let index = 1; index <= steps; index++) {
    const text = `${before}\n\n${answers.slice(0, index * step)}`;
    text.charCodeAt(0); // has the browser put its parts together, which is no part of the drawing
    times.push(draw(text));
    await pause(0);
  }
  root.unmount();
  place.remove();
  return times;
}

declare global {
  interface Window {
    measureGrowth: typeof measureGrowth;
  }
}
window.measureGrowth = measureGrowth;
