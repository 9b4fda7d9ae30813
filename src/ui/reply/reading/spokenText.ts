import type { Block } from "./Block";
import { plainText } from "./plainText";

/** A part of a reply as a screen reader says it. Of code it's enough to know that there is some. */
export function spokenText(block: Block): string {
  const lines = (blocks: readonly Block[]) => blocks.map(spokenText).join("\n");
  switch (block.type) {
    case "paragraph":
    case "heading":
      return plainText(block.content);
    case "quote":
      return lines(block.blocks);
    case "list":
      return block.items.map((item) => lines(item.blocks)).join("\n");
    case "table":
      return block.rows.map((row) => row.map(plainText).join(", ")).join("\n");
    case "maths":
      return block.tex;
    case "code":
      return block.language;
    default:
      return "";
  }
}
