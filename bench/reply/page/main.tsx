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
import { ReplyText } from "../../../src/ui/reply/ReplyText";
import "../../../src/ui/theme/base.css";

const answers = Object.values(
  import.meta.glob<string>("../../../src/ui/reply/answers/*.txt", { query: "?raw", import: "default", eager: true }),
).join("\n\n");

const renderers = {
  reply: (text: string) => <ReplyText text={text} streaming />,
  streamdown: (text: string) => (
    <Streamdown plugins={{ code, math }} isAnimating>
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
  const draw = (end: number) => {
    flushSync(() => root.render(renderers[renderer](`${before}\n\n${answers.slice(0, end)}`)));
    return place.offsetHeight;
  };
  draw(0);
  await pause(1500); // maths and highlighting load
  const times: number[] = [];
  for (let index = 1; index <= steps; index++) {
    const began = performance.now();
    draw(index * step);
    times.push(performance.now() - began);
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
