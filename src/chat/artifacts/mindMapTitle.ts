/** A mind map's first line, without the mark of a heading. */
export function mindMapTitle(markdown: string): string {
  return markdown.split("\n", 1)[0]!.replace("#", "").trim();
}
