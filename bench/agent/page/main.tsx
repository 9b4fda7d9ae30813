/*
 * Draws two agent runs in boxes of the same size, one with 3 steps and 2 sources, one with 300 and
 * 200, and lets the benchmark append text to either. Replaced services answer the first read with
 * a stored run; later pieces go into the agent directly as JSON. The short run is built first, and
 * `growAnswer` relies on that order when it picks an article.
 */
import { createRoot } from "react-dom/client";
import "../../../src/ui/theme/base.css";
import { SearchAgent } from "../../../src/browser/agent/SearchAgent";
import SearchAgentPage from "../../../src/browser/agent/SearchAgentPage";
import type { SearchAgentViewModel } from "../../../src/browser/agent/SearchAgentViewModel";
import { registerFakeServices } from "../../../src/foundation/fakeServices";
import { Notifier } from "../../../src/foundation/Notifier";
import { replaceService } from "../../../src/foundation/services";

registerFakeServices();
// The icons stay pending for good, so none arrives in the middle of a measurement.
replaceService("faviconManager", () => ({ putFavicon: async () => {}, iconOf: () => new Promise(() => {}) }) as never);

const words = "The bridge stands a metre higher, as the *mill* and the market wanted [1]. ";
const piece = (data: object) => ({ type: "feedback", data });

/** A run whose answer has begun, with all its steps open. */
async function runWith(steps: number, sources: number): Promise<SearchAgent> {
  const found = Array.from({ length: sources }, (_, index) => ({
    title: `Page ${index}`,
    site_name: "a.test",
    url: `https://a.test/${index}`,
    idx: index + 1,
  }));
  // All sources belong to step 0, and the other steps have none.
  const stages = Array.from({ length: steps }, (_, index) => ({
    id: index,
    type: "stage",
    data: { message: `Step ${index}`, tags: ["a tag"], search_results: index === 0 ? found : [] },
  }));
  const rows = stages.map((data) => ({ is_feedback: true, data }));
  const stored = {
    task: { title: "Why?", status: "running" },
    message_list: [{ is_feedback: false, data: { input: "Why?" } }, ...rows],
  };
  // Whatever else is asked for, the answer is the stored run, passed through the caller's own
  // `convert`.
  const executeRequest = async (_: string, path: string, { convert }: { convert(whole: unknown): unknown }) =>
    path.includes("favicon") ? new Promise(() => {}) : { code: 0, msg: "", data: convert(stored) };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  const agent = new SearchAgent(`${steps}`, true); // somebody else's opens no connection
  await agent.read();
  // The steps have the ids 0 to `steps - 1`, so the text takes the next one: 3 in the short run,
  // 300 in the long one. `growAnswer` appends under the same ids.
  agent.receiveAgentPayload(JSON.stringify(piece({ id: steps, type: "text", data: words })));
  agent.toggleExpanded(agent.processes[0]!);
  const box = document.body.appendChild(document.createElement("div"));
  box.style.cssText = "position: relative; inline-size: 390px; block-size: 800px; contain: strict";
  const search = Object.assign(new Notifier(), { isShown: true, createStatus: "created", agent, onListScrolled() {} });
  createRoot(box).render(<SearchAgentPage search={search as unknown as SearchAgentViewModel} />);
  return agent;
}
/**
 * The runs are built one after the other, because each puts its own `apiClient` in place and has
 * to read from it before the next one replaces it.
 */
const runs = { short: await runWith(3, 2), long: await runWith(300, 200) };

/** Resolves when a further piece of the answer stands there to its last word. */
async function growAnswer(run: keyof typeof runs): Promise<void> {
  const article = document.querySelectorAll("article")[run === "short" ? 0 : 1]!;
  // The full stop closes the mark: `word12.` isn't found within `word123.`.
  const mark = `word${Math.round(performance.now())}.`;
  const data = { id: run === "short" ? 3 : 300, type: "text", action: "append", data: `${words}${mark} ` };
  runs[run].receiveAgentPayload(JSON.stringify(piece(data)));
  while (!article.lastElementChild!.textContent.includes(mark)) await new Promise((resolve) => setTimeout(resolve, 50));
}

declare global {
  interface Window {
    growAnswer: typeof growAnswer;
  }
}
window.growAnswer = growAnswer;
