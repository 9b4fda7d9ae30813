/*
 * Turns the inline pieces of a parsed text into React nodes. Plain strings go out as they are,
 * while every other piece goes through a switch on its type. Pieces with children hand them back
 * to the outer component, so a bold link with code in it is drawn level by level. The memo
 * compares the content array by identity, so an unchanged array skips its whole branch, and a
 * changed text needs a new array.
 */
import { memo, type ReactNode } from "react";
import { Icon } from "../theme/Icon";
import { InlineCodeChip } from "./code/InlineCodeChip";
import { EmojiCode } from "./EmojiCode";
import styles from "./InlineText.module.css";
import { Link } from "./Link";
import { MarkdownImage } from "./MarkdownImage";
import { Formula } from "./maths/Formula";
import { ReferenceBadge } from "./ReferenceBadge";
import type { Inline } from "./reading/Block";

/** The words of a paragraph, a heading or a cell. They are drawn again only when they changed. */
export const InlineText = memo(({ content }: { content: readonly Inline[] }) =>
  // biome-ignore lint/suspicious/noArrayIndexKey: words only follow at the end
  content.map((piece, index) => (typeof piece === "string" ? piece : <Piece key={index} piece={piece} />)),
);

/**
 * From piece type to tag name. The literal types let JSX take the looked-up value as an element.
 */
const emphasis = { strong: "strong", emphasis: "em", strikethrough: "s" } as const;

function Piece({ piece }: { piece: Exclude<Inline, string> }): ReactNode {
  switch (piece.type) {
    case "strong":
    case "emphasis":
    case "strikethrough": {
      const Element = emphasis[piece.type];
      return (
        <Element>
          <InlineText content={piece.children} />
        </Element>
      );
    }
    case "link":
      return (
        <Link className={styles.link} href={piece.href}>
          <InlineText content={piece.children} />
        </Link>
      );
    case "code":
      return <InlineCodeChip text={piece.text} language={piece.language} color={piece.color} />;
    case "image":
      return <MarkdownImage src={piece.src} alt={piece.alt} />;
    case "maths":
      return <Formula tex={piece.tex} display={piece.display} />;
    case "reference":
      return <ReferenceBadge number={piece.number} href={piece.href} />;
    // The status is also the name of its CSS class, so a new one needs a class in the stylesheet.
    // Any status but "Error" gets the info icon.
    case "status":
      return (
        <span className={`${styles.status} ${styles[piece.status]}`}>
          <Icon name={piece.status === "Error" ? "v3/line/circle_close" : "v3/line/info"} size={16} />
        </span>
      );
    case "footnote":
      return <sup className={styles.footnote}>{piece.number}</sup>;
    case "emoji":
      return <EmojiCode name={piece.name} />;
    case "break":
      return <br />;
    case "typingMark":
      return <span className={styles.typingMark} />;
  }
}
