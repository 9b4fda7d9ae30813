/** An artifact as the text of an answer has it. */
export interface WrittenArtifact {
  readonly id: string;
  readonly name: string;
  /** As "html" or "code.python". Empty when none is given. */
  readonly type: string;
  readonly content: string;
  /** The block has its end. */
  readonly isComplete: boolean;
}

const fence = "````";
const opening = `${fence}artifact`;
const contentLine = /^[ \t]*content:.*\n/m;

const field = (head: string, name: string) => new RegExp(`^\\s*${name}:(.+)`, "m").exec(head)?.[1]?.trim() ?? "";

/** Reads what stands between the fences. Without an id and a name it is no artifact. */
export function readArtifact(block: string, isComplete: boolean): WrittenArtifact | undefined {
  const start = contentLine.exec(block);
  const head = start ? block.slice(0, start.index) : block;
  const [id, name] = [field(head, "id"), field(head, "name")];
  if (!id || !name) return undefined;
  const content = start ? block.slice(start.index + start[0].length) : "";
  return { id, name, type: field(head, "type"), content, isComplete };
}

/** All in an answer's text. One that is written twice is there once, with its later text. */
export function artifactsIn(text: string): ReadonlyMap<string, WrittenArtifact> {
  const found = new Map<string, WrittenArtifact>();
  let at = text.indexOf(opening);
  while (at >= 0) {
    const start = text.indexOf("\n", at) + 1;
    const end = start ? text.indexOf(`\n${fence}`, start) : -1;
    const artifact = start ? readArtifact(text.slice(start, end < 0 ? undefined : end), end >= 0) : undefined;
    if (artifact) found.set(artifact.id, artifact);
    at = end < 0 ? -1 : text.indexOf(opening, end + 1 + fence.length);
  }
  return found;
}

/** An answer's text with something else in each artifact's place, such as its name when the text is read aloud. */
export function replaceArtifacts(text: string, write: (artifact: WrittenArtifact) => string): string {
  return text.replace(/^````artifact.*\n([\s\S]*?)(?:\n````|$(?![\s\S]))/gm, (whole, block: string) => {
    const artifact = readArtifact(block, true);
    return artifact ? write(artifact) : whole;
  });
}

/** An answer's text as one would paste it elsewhere: each artifact with its name and its code. */
export function spellOutArtifacts(text: string): string {
  return replaceArtifacts(text, ({ name, type, content }) => {
    if (type === "markdown") return `${name}\n\n${content}`;
    const mark = content.includes("```") ? fence : "```";
    return `${name}\n\n${mark}${type.replace("code.", "")}\n${content}\n${mark}`;
  });
}

/** The block as an answer has it. Without its end more of it may follow. */
export function writeArtifact({ id, name, type, content }: WrittenArtifact, hasEnd: boolean): string {
  return `${opening}\nid: ${id}\nname: ${name}\ntype: ${type}\ncontent: |-\n${content}${hasEnd ? `\n${fence}` : ""}`;
}
