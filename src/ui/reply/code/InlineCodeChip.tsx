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
  const [colored] = useColoredLines(text, language);
  return (
    <code className={styles.chip} dir="ltr">
      <CodeLine text={text} colored={colored} />
      {color && <span className={styles.color} style={{ background: color }} />}
    </code>
  );
}
