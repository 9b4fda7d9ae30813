import { randomUUID } from "node:crypto";
import { type Answer, streamed } from "../Answer";
import { guides } from "../sites/guides";
import { step } from "./steps";

const pages = Object.entries(guides).map(([path, { title, lead }]) => ({
  title,
  address: `https://daily.test${path}`,
  summary: lead,
}));

/** A reply that thinks, searches, reads and then answers with its sources. */
export function searchSteps(topic: string): Answer["parts"] {
  const [search, reading] = [randomUUID(), randomUUID()];
  const thoughts = streamed(
    `The question is about “${topic}”. Recent experience counts more here than theory, so I look for people who did it.`,
  );
  return [
    step("thinking", ""),
    { pause: 20 },
    step("thinking_detail_stream", "", { title: "Finding out what is asked" }, reading),
    ...thoughts.map(({ text }) => step("thinking_detail_stream", "", { reasoning_detail: text }, reading)),
    step("web_search", `Searching the web for “${topic}”`, { search_query: topic }, search),
    { pause: 50 },
    {
      ...step("web_search", `Read ${pages.length} pages about “${topic}”`, { search_query: topic }, search),
      sources: pages.map(({ title, address, summary }, index) => ({
        key: String(index + 1),
        source_type: "web_search",
        data: { text: `[${title}](${address})${summary}` },
      })),
    },
    { pause: 20 },
    ...streamed(`Here is what I found on “${topic}”.

Most sources agree on the beginning: start with something small and keep it up for a few weeks$CITE_1$. Those who did so were still at it years later, while ambitious plans rarely lasted a season$CITE_2$.

They differ on tools. The guide for beginners suggests that you buy nothing at first$CITE_1$. Others recommend one good tool from the start, because a poor one spoils the fun$CITE_3$.

**In short:** begin small, borrow what you need, and decide after a month.`),
  ];
}
