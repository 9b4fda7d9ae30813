import styles from "./CodeLine.module.css";
import { type ColoredLine, readColoredLine } from "./coloredLines";

/** One line of code. What has grown since it was coloured follows in the plain colour. */
export function CodeLine({ text, colored = "" }: { text: string; colored?: ColoredLine | undefined }) {
  const pieces = colored ? readColoredLine(colored) : [];
  const coloredText = pieces.map((piece) => piece.text).join("");
  if (!coloredText || !text.startsWith(coloredText)) return text;
  return (
    <>
      {pieces.map((piece, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: pieces only follow at the end
        <span key={index} className={styles[piece.color]}>
          {piece.text}
        </span>
      ))}
      {text.slice(coloredText.length)}
    </>
  );
}
