import type { Inline } from "./Block";

const number = / ?\[\d+\]/g;

/** Leaves out the numbers in brackets that stand in running text, but none that belongs to code. */
export function withoutNumbers(content: readonly Inline[]): readonly Inline[] {
  return content.flatMap((piece) => {
    if (typeof piece === "string") return piece.replace(number, "") || [];
    return "children" in piece ? { ...piece, children: withoutNumbers(piece.children) } : piece;
  });
}
