import type { Token, Tokens } from "marked";
import type { Block, Inline, Row } from "./Block";
import type { BlockToken } from "./lexBlocks";

/** Reads the words of a paragraph or a cell. */
export type ReadText = (text: string, growing: boolean) => readonly Inline[];

/** Where the tokens' text still grows, its last block does. */
export function readBlocks(tokens: readonly Token[], growing: boolean, readText: ReadText): Block[] {
  const last = growing ? tokens.findLastIndex((token) => token.type !== "space") : -1;
  return tokens.flatMap((token, index) => readBlock(token as BlockToken, index === last, readText));
}

function readBlock(token: BlockToken, growing: boolean, readText: ReadText): Block | readonly Block[] {
  switch (token.type) {
    case "paragraph":
    case "text":
      return paragraph(readText(growing ? withoutTableHeader(token.text) : token.text, growing));
    case "heading": {
      const content = readText(token.text, growing);
      return content.length > 0 ? { type: "heading", level: token.depth, content } : [];
    }
    case "blockquote": {
      const blocks = readBlocks(withTitle(token.tokens), growing, readText);
      return blocks.length > 0 ? { type: "quote", blocks } : [];
    }
    case "list": {
      const items = token.items.map(({ task, checked = false, tokens }, index) => ({
        checked: task ? checked : undefined,
        blocks: readBlocks(task ? withoutBox(tokens) : tokens, growing && index === token.items.length - 1, readText),
      }));
      // A new item begins with its first word.
      if (growing && items.at(-1)?.blocks.length === 0) items.pop();
      return items.length > 0 ? { type: "list", ordered: token.ordered, items } : [];
    }
    case "code":
      return readCode(token, growing);
    case "table":
      return {
        type: "table",
        align: token.align,
        rows: [token.header, ...token.rows].map((row, index, rows) =>
          readRow(
            row.map((cell) => cell.text),
            growing && index === rows.length - 1 && !/\|\s*$/.test(token.raw),
            readText,
          ),
        ),
      };
    case "maths":
      return token.tex && (token.closed || !growing) ? { type: "maths", tex: token.tex } : [];
    case "html":
      return { type: "html", source: growing ? token.text.replace(/<[^>]*$|&\w*$/, "") : token.text };
    case "hr":
      return { type: "rule" };
    default:
      return [];
  }
}

function paragraph(content: readonly Inline[]): Block | readonly Block[] {
  return content.length > 0 ? { type: "paragraph", content } : [];
}

/** From its first "|" on, what may be a table's header waits for the next line, which tells whether it is one. */
function withoutTableHeader(text: string): string {
  return text.replace(/(?:^|(?<=^[^|(`$\\\n]{1,40})[ \t])\|[^\n]*(?:\n[ \t]*[|:-][ \t|:-]*\n?)?(?![\s\S])/m, "");
}

const quoteKind = /^\[!(note|tip|important|warning|caution)\][ \t]*(?=\n|$)/i;

/** A quote can name its kind first, as in "[!NOTE]". That is its title. */
function withTitle(tokens: readonly Token[]): readonly Token[] {
  const [first, ...rest] = tokens;
  if (first?.type !== "paragraph") return tokens;
  const title = (_: string, kind: string) => `**${kind[0]!.toUpperCase()}${kind.slice(1).toLowerCase()}**`;
  return [{ ...first, text: first.text.replace(quoteKind, title) }, ...rest];
}

function readRow(cells: readonly string[], growing: boolean, readText: ReadText): Row {
  const last = growing ? cells.findLastIndex((cell) => cell !== "") : -1;
  return cells.map((cell, index) => readText(cell, index === last));
}

/** Code of one line stands in the text. As long as a second line may follow, it can't be told. */
function readCode({ raw, lang = "", text }: Tokens.Code, growing: boolean): Block | readonly Block[] {
  const language = lang.split(/\s/, 1)[0]!;
  if (text.trim().includes("\n")) return { type: "code", text, language };
  const closed = !growing || /\n[ \t]*(?:```|~~~)[`~]*\s*$/.test(raw);
  return closed && text.trim() ? paragraph([{ type: "code", text: text.trim(), language }]) : [];
}

function withoutBox(tokens: readonly Token[]): readonly Token[] {
  const [first, ...rest] = tokens;
  return first && "text" in first ? [{ ...first, text: first.text.replace(/^\[[ x]\]\s+/i, "") }, ...rest] : tokens;
}
