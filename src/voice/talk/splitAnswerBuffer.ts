/** In characters. Texts up to `longestWhole` aren't cut, and only the last part may be shorter than `shortestPart`. */
const longestWhole = 100;
const shortestPart = 50;

interface SplitAnswer {
  /** What can be spoken now. */
  readonly parts: readonly string[];
  /** What waits for the rest of its line. */
  readonly rest: string;
}

/** Cuts at its line ends what has arrived of an answer and isn't spoken yet. */
export function splitAnswerBuffer(buffer: string): SplitAnswer {
  if (!buffer.includes("\n")) return { parts: [], rest: buffer };
  const lines = buffer.split("\n");
  const rest = lines.pop()!; // it may end within a word
  if (buffer.length <= longestWhole || !rest) return { parts: [lines.join("\n")], rest };
  const parts: string[] = [];
  let part = "";
  for (const line of lines) {
    part += part ? `\n${line}` : line;
    if (part.length < shortestPart) continue;
    parts.push(part);
    part = "";
  }
  return { parts: [...parts, part].filter((each) => each.trim()), rest };
}
