import { type CSSProperties, memo } from "react";
import { CodeLine } from "./CodeLine";
import type { ColoredLine } from "./coloredLines";
import styles from "./HighlightedCodeView.module.css";
import { useColoredLines } from "./useColoredLines";

const linesInGroup = 50;

/** Code in its colours. New code shows at once and is coloured when the highlighter has read it. */
export function HighlightedCodeView({ code, language }: { code: string; language: string }) {
  const source = code.replaceAll("\t", " ".repeat(8));
  const lines = source.split("\n");
  const { lines: colored, isBusy } = useColoredLines(source, language);
  const starts = Array.from({ length: Math.ceil(lines.length / linesInGroup) }, (_, index) => index * linesInGroup);
  return (
    <pre className={styles.code} dir="ltr" aria-busy={isBusy}>
      {starts.map((start) => (
        <CodeLines
          key={start}
          lines={lines.slice(start, start + linesInGroup)}
          colored={colored.slice(start, start + linesInGroup)}
        />
      ))}
    </pre>
  );
}

interface CodeLinesProps {
  lines: readonly string[];
  colored: readonly ColoredLine[];
}

const areSame = (before: readonly string[], after: readonly string[]) =>
  before.length === after.length && before.every((line, index) => line === after[index]);

/** A part of a long code. Only the parts in sight are laid out. */
const CodeLines = memo(
  ({ lines, colored }: CodeLinesProps) => (
    <code className={styles.lines} style={{ "--lines": lines.length } as CSSProperties}>
      {lines.map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: lines only follow at the end
        <span key={index}>
          <CodeLine text={line} colored={colored[index]} />
          {"\n"}
        </span>
      ))}
    </code>
  ),
  (before, after) => areSame(before.lines, after.lines) && areSame(before.colored, after.colored),
);
