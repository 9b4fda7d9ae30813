import { CodeLine } from "./CodeLine";
import styles from "./InlineCodeChip.module.css";
import { useColoredLines } from "./useColoredLines";

interface InlineCodeChipProps {
  text: string;
  language?: string;
  /** A colour that the code names, shown beside it. */
  color?: string | undefined;
}

/** Code of one line, within the text. */
export function InlineCodeChip({ text, language = "", color }: InlineCodeChipProps) {
  const { lines, isBusy } = useColoredLines(text, language);
  return (
    <code className={styles.chip} dir="ltr" aria-busy={isBusy}>
      <CodeLine text={text} colored={lines[0]} />
      {color && <span className={styles.color} style={{ background: color }} />}
    </code>
  );
}
