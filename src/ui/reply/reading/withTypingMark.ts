/*
 * Copies the path to the last block and adds the mark there, descending through quotes and last
 * list items. An empty list of blocks, or a last block such as a table, gets a new paragraph for
 * it.
 */
import type { Block, Inline } from "./Block";

const typingMark: Inline = { type: "typingMark" };

/** Puts the typing mark behind the last word. In code nothing but code stands. */
export function withTypingMark(blocks: readonly Block[]): readonly Block[] {
  const last = blocks.at(-1);
  const before = blocks.slice(0, -1);
  switch (last?.type) {
    case "paragraph":
    case "heading":
      return [...before, { ...last, content: [...last.content, typingMark] }];
    case "quote":
      return [...before, { ...last, blocks: withTypingMark(last.blocks) }];
    case "list": {
      // A list must have an item here; `readBlocks` leaves out lists without one.
      const item = last.items.at(-1)!;
      const items = [...last.items.slice(0, -1), { ...item, blocks: withTypingMark(item.blocks) }];
      return [...before, { ...last, items }];
    }
    case "code":
      return blocks;
    default:
      return [...blocks, { type: "paragraph", content: [typingMark] }];
  }
}
