import { use } from "react";
import { BlockActions } from "../BlockActions";
import { BlockOptions } from "../BlockOptions";
import { focusWhileScrollable } from "../focusWhileScrollable";
import { InlineText } from "../InlineText";
import type { Alignment, Row } from "../reading/Block";
import { plainText } from "../reading/plainText";
import styles from "./MarkdownTableView.module.css";
import { tableToCsv, tableToPlainText } from "./tableToCsv";

interface MarkdownTableViewProps {
  align: readonly Alignment[];
  /** The first row is the header. */
  rows: readonly Row[];
}

/** A table that scrolls in its own box, or as plain rows in compact places. */
export function MarkdownTableView({ align, rows }: MarkdownTableViewProps) {
  const { plainTables } = use(BlockOptions);
  const texts = () => rows.map((row) => row.map(plainText));
  return (
    <BlockActions copied={() => tableToCsv(texts())} selectable={() => tableToPlainText(texts())}>
      {plainTables ? <PlainRows rows={rows} /> : <Grid align={align} rows={rows} />}
    </BlockActions>
  );
}

function Grid({ align, rows: [header = [], ...rows] }: MarkdownTableViewProps) {
  return (
    <div ref={focusWhileScrollable} className={styles.scroller}>
      <table className={styles.grid}>
        <thead>
          <tr>
            {header.map((cell, column) => {
              const Cell = cell.length > 0 ? "th" : "td"; // an empty corner heads nothing
              return (
                // biome-ignore lint/suspicious/noArrayIndexKey: cells never move
                <Cell key={column} style={{ textAlign: align[column] ?? undefined }}>
                  <InlineText content={cell} />
                </Cell>
              );
            })}
          </tr>
        </thead>
        <tbody>
          {rows.map((row, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: rows only follow at the end
            <tr key={index}>
              {row.map((cell, column) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: cells never move
                <td key={column} style={{ textAlign: align[column] ?? undefined }}>
                  <InlineText content={cell} />
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

function PlainRows({ rows }: { rows: readonly Row[] }) {
  return rows.map((row, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: rows only follow at the end
    <div key={index} className={styles.plainRow}>
      {row.map((cell, column) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: cells never move
        <span key={column}>
          <InlineText content={cell} />
        </span>
      ))}
    </div>
  ));
}
