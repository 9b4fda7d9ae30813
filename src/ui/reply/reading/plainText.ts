/*
 * Flattens inline content into one string. Pieces with `children`, such as links and emphasis,
 * recurse through `plainText`, so only their words remain, while code and maths give their source.
 */
import type { Inline } from "./Block";

/** The words of a text without their looks, as they are copied. */
export function plainText(content: readonly Inline[]): string {
  return content.map(wordsOf).join("");
}

function wordsOf(piece: Inline): string {
  if (typeof piece === "string") return piece;
  switch (piece.type) {
    case "code":
      return piece.text;
    case "maths":
      return piece.tex;
    case "image":
      return piece.alt;
    case "emoji":
      return `:${piece.name}:`;
    case "break":
      return "\n";
    case "reference":
      return piece.number;
    case "footnote":
      return String(piece.number);
    // These show progress, not words, so they add nothing.
    case "status":
    case "typingMark":
      return "";
    default:
      return plainText(piece.children);
  }
}
