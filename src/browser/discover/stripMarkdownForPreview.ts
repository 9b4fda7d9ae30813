const patterns: readonly (readonly [RegExp, string])[] = [
  [/!\[.*?\]\(.*?\)|\[.*?\]\(.*?\)/g, ""],
  [/\*\*.*?\*\*|__.*?__|\*.*?\*|_.*?_|~~.*?~~/g, ""],
  [/`.*?`/g, ""],
  [/```[\s\S]*?```/g, ""],
  [/^\s*#.*/gm, ""],
  [/^>.*/gm, ""],
  [/^\s*[*-]\s+/gm, ""],
  [/^\s*\d+\.\s+/gm, ""],
  [/^-+\s*$/gm, ""],
  [/\n\n+/g, "\n\n"],
];

/** The plain sentences of an answer, without what is emphasised, linked or a heading. */
export function stripMarkdownForPreview(text: string): string {
  return patterns.reduce((rest, [pattern, put]) => rest.replace(pattern, put), text).trim();
}
