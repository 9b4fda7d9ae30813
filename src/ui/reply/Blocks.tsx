import { type CSSProperties, memo, use, useEffect, useMemo, useState } from "react";
import { afterFrame } from "../../platform/frames";
import { CheckMark } from "../controls/CheckMark";
import styles from "./Blocks.module.css";
import { type CodeBlockProps, CodeBlockViews } from "./CodeBlockViews";
import { CodeBlockView } from "./code/CodeBlockView";
import { focusWhileScrollable } from "./focusWhileScrollable";
import { InlineText } from "./InlineText";
import { Formula } from "./maths/Formula";
import type { Block, Inline, ListItem } from "./reading/Block";
import { convertHtml } from "./reading/convertHtml";
import { MarkdownTableView } from "./tables/MarkdownTableView";

interface BlockGroupsProps {
  blocks: readonly Block[];
  /** How many blocks each group takes. */
  size?: number;
}

const groupSize = 16;

/**
 * Draws a long reply in groups of groups, so that neither React nor the browser goes through all of it for one more
 * word.
 */
export function BlockGroups({ blocks, size = groupSize ** 2 }: BlockGroupsProps) {
  if (size === 1) return <Blocks blocks={blocks} />;
  const starts = Array.from({ length: Math.ceil(blocks.length / size) }, (_, index) => index * size);
  return starts.map((start) => (
    <BlockGroup
      key={start}
      blocks={blocks.slice(start, start + size)}
      size={size}
      isFull={start + size < blocks.length}
    />
  ));
}

/** Once it is full and the browser knows its height, it costs nothing out of sight. */
const BlockGroup = memo(
  ({ blocks, size, isFull }: Required<BlockGroupsProps> & { isFull: boolean }) => {
    const [isKnown, setIsKnown] = useState(false);
    useEffect(() => (isFull ? afterFrame(() => setIsKnown(true)) : undefined), [isFull]);
    return (
      <div className={`${styles.group} ${isFull && isKnown ? styles.isFull : ""}`}>
        <BlockGroups blocks={blocks} size={size / groupSize} />
      </div>
    );
  },
  // Where a block is still the same, so are those above it.
  (before, after) =>
    before.isFull === after.isFull &&
    before.blocks.length === after.blocks.length &&
    before.blocks.at(-1) === after.blocks.at(-1),
);

/** The blocks of a text below one another. A block stays the same element while it grows. */
export function Blocks({ blocks }: { blocks: readonly Block[] }) {
  // Blocks only follow at the end, but in front of the footnotes.
  return blocks.map((block, index) => <BlockView key={block.type === "footnotes" ? "notes" : index} block={block} />);
}

const BlockView = memo(({ block }: { block: Block }) => {
  switch (block.type) {
    case "paragraph":
      return <Paragraph content={block.content} />;
    case "heading": {
      const Heading = `h${block.level}` as "h1";
      return (
        <Heading className={styles[`heading${block.level}`]}>
          <InlineText content={block.content} />
        </Heading>
      );
    }
    case "quote":
      return (
        <blockquote className={styles.quote} dir="auto">
          <Blocks blocks={block.blocks} />
        </blockquote>
      );
    case "list":
      return <List ordered={block.ordered} items={block.items} />;
    case "code":
      return (
        <div className={styles.box}>
          <CodeBlock code={block.text} language={block.language} />
        </div>
      );
    case "maths":
      return (
        <div className={styles.box}>
          <Formula tex={block.tex} display />
        </div>
      );
    case "table":
      return (
        <div className={styles.box} dir="auto">
          <MarkdownTableView align={block.align} rows={block.rows} />
        </div>
      );
    case "html":
      return <HtmlBlock source={block.source} />;
    case "footnotes":
      return (
        <section className={styles.footnotes}>
          <List ordered items={block.notes.map((blocks) => ({ blocks }))} />
        </section>
      );
    case "rule":
      return <hr className={styles.rule} />;
  }
});

function CodeBlock(props: CodeBlockProps) {
  const View = use(CodeBlockViews).get(props.language) ?? CodeBlockView;
  return <View {...props} />;
}

function Paragraph({ content }: { content: readonly Inline[] }) {
  const holds = (type: string) => content.some((piece) => typeof piece === "object" && piece.type === type);
  // A picture is a box of its own, which a paragraph can't hold.
  const Element = holds("image") ? "div" : "p";
  const isOnlyMark = content.length === 1 && holds("typingMark");
  const props = holds("maths")
    ? { className: styles.withMaths, ref: focusWhileScrollable }
    : { className: isOnlyMark ? styles.markAlone : styles.paragraph };
  return (
    <Element {...props}>
      <InlineText content={content} />
    </Element>
  );
}

function List({ ordered, items }: { ordered: boolean; items: readonly ListItem[] }) {
  const Element = ordered ? "ol" : "ul";
  const digits = String(items.length).length;
  return (
    <Element
      className={styles.list}
      style={digits > 2 ? ({ "--digits": digits } as CSSProperties) : undefined}
      role="list"
    >
      {items.map(({ checked, blocks }, index) => {
        const marker = checked !== undefined ? "" : ordered ? styles.number : styles.bullet;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: items only follow at the end
          <li key={index} className={marker} data-number={index + 1} dir="auto">
            {checked !== undefined && (
              <span className={styles.mark} role="img" aria-label={checked ? "☑" : "☐"}>
                <CheckMark checked={checked} size={16} />
              </span>
            )}
            <Blocks blocks={blocks} />
          </li>
        );
      })}
    </Element>
  );
}

function HtmlBlock({ source }: { source: string }) {
  return <Blocks blocks={useMemo(() => convertHtml(source), [source])} />;
}
