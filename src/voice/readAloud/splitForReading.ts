const shortest = 100;

/** Cuts a long text at line ends into parts of at least `shortest` characters, so that the first one can sound soon. */
export function splitForReading(text: string): string[] {
  if (text.trim().length <= shortest) return [text];
  const parts: string[] = [];
  let part = "";
  for (const line of text.split("\n")) {
    part += part ? `\n${line}` : line;
    if (part.length < shortest) continue;
    parts.push(part);
    part = "";
  }
  return [...parts, part].filter((each) => each.trim());
}
