import { artifactsIn, type WrittenArtifact, writeArtifact } from "../../src/chat/artifacts/writtenArtifacts";
import { type Answer, streamed } from "../Answer";
import { step } from "../answers/steps";
import { titleOf, topicOf } from "../answers/topic";
import { chart, code, drawing, letter, webPage } from "./samples";

interface Kind {
  /** The words by which people ask for it. */
  readonly words: RegExp;
  readonly type: string;
  readonly write: (title: string) => string;
}

/** A question with none of these words is for a web page. */
const kinds: readonly Kind[] = [
  { words: /\b(charts?|diagrams?|mind ?maps?|flow|timeline)\b/i, type: "mermaid", write: chart },
  { words: /\b(svg|drawings?|draw|logo|icon)\b/i, type: "svg", write: drawing },
  { words: /\b(documents?|letter|report|markdown|article)\b/i, type: "markdown", write: letter },
  { words: /\b(code|script|function|snippet)\b/i, type: "code.python", write: code },
];

/** Whether a question is for an artifact, though the request doesn't say so. */
export const namesArtifact = (question: string) =>
  /\b(web ?(pages?|sites?)|artifacts?|charts?|diagrams?|svg)\b/i.test(question);

const colours = /\b(blue|green|red|orange|purple|teal|pink|black|brown)\b/i;
const asksForChange = /^\W*(?:please |now |and |can you |could you )*(?:make|change|turn|add|use|rename|paint|put)\b/i;

function answerWith(artifact: Omit<WrittenArtifact, "isComplete">, before: string, after: string): Answer {
  const block = writeArtifact({ ...artifact, isComplete: true }, true);
  return { parts: [...streamed(`${before}\n\n${block}\n\n${after}`), { text: "", finished: true }] };
}

export function newArtifact(question: string): Answer {
  const { type, write } = kinds.find(({ words }) => words.test(question)) ?? { type: "html", write: webPage };
  const name = titleOf(question);
  const id = `${type.replace(/\W.*/, "")}-${crypto.randomUUID().slice(0, 8)}`;
  const content = write(name);
  return answerWith({ id, name, type, content }, "Here is a first version.", "Tell me what to change.");
}

/** The next version of the latest artifact, if that is what the question asks for. */
export function changedArtifact(question: string, replies: readonly string[]): Answer | undefined {
  const last = replies.flatMap((reply) => [...artifactsIn(reply).values()]).at(-1);
  if (!last || !asksForChange.test(question)) return undefined;
  const [colour] = colours.exec(question) ?? [];
  const painted = colour && last.content.replace(/(--accent: )\w+/, `$1${colour.toLowerCase()}`);
  const content = painted && painted !== last.content ? painted : noted(last, question.trim());
  return answerWith({ ...last, content }, "Done.", "Anything else?");
}

/** A wish that can't be fulfilled is at least written into the artifact. */
function noted({ type, content }: WrittenArtifact, wish: string): string {
  const words = wish.replace(/[<>&"%\n]|--/g, " ");
  if (type === "html") return content.replace("</main>", `<p>${words}</p></main>`);
  if (type === "svg") return content.replace("</svg>", `<desc>${words}</desc></svg>`);
  if (type === "mermaid") return `${content}\n%% ${words}`;
  return type === "markdown" ? `${content}\n\n*${words}*` : `${content}\n# ${words}`;
}

export const namesMindMap = (question: string) => /\bmind ?maps?\b/i.test(question);

/** The last answer, with its question. */
interface Said {
  readonly question: string;
  readonly answer: string;
}

/** A mind map of the question's topic, or of the last answer if the question means that. */
export function mindMapAnswer(question: string, said?: Said): Answer {
  if (said && /\b(this|that|it|these|above|answer)\b/i.test(question)) {
    return mapAnswer(`# ${titleOf(said.question)}\n${branchesOf(said.answer)}`, "This is what I said, as a map.");
  }
  const topic = titleOf(question);
  return mapAnswer(
    `# ${topic}
## Why
- What it is for
- Whom it helps
## What
- The part that matters most
  - What it needs
  - What it costs
- What can wait
## How
- The first small step
- Who can help
## When
- This week
- Later`,
    `This is how I would divide “${topicOf(question) || topic}”. Tap the map to open it.`,
  );
}

function mapAnswer(markdown: string, words: string): Answer {
  const map = step("mind_map", JSON.stringify({ md: markdown }));
  return { parts: [map, ...streamed(words), { text: "", finished: true }] };
}

/** A text's headings with their points. Without any, each paragraph is a branch. */
function branchesOf(text: string): string {
  const lines = text.split("\n").filter((line) => /[\p{L}\p{N}]/u.test(line) && !/^\s*[|`]/.test(line));
  const hasHeadings = lines.some((line) => line.startsWith("#"));
  const branches = lines.map((line) => {
    const words = line.replace(/^[\s#>*-]*(?:\d+\. )?/, "").split(/(?<=[.!?:])\s/)[0]!;
    const isBranch = line.startsWith("#") || !hasHeadings;
    return `${isBranch ? "##" : "-"} ${words.length > 60 ? `${words.slice(0, 60)}…` : words}`;
  });
  return branches.join("\n");
}
