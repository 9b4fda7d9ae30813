/*
 * Takes the quoted passage out of a question's content and draws it as a short excerpt, which
 * opens the whole quote in a sheet when tapped.
 */
import { MessageType } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { showQuoteDetailSheet } from "../input/showQuoteDetailSheet";
import styles from "./QuoteExcerpt.module.css";

/** The passage that a question was asked about. */
export function QuoteExcerpt({ row }: { row: MessageItemViewModel }) {
  // Gives false for other types of content. That, a missing quote and an empty one all end at the
  // same check below.
  const quote = useNotifier(row, ({ content }) => content.type === MessageType.qaText && content.quoteContent);
  if (!quote) return null;
  // Only the excerpt loses its line breaks: "One.\n\nTwo." reads "One. Two." here, while the sheet
  // gets the quote unchanged.
  return (
    <TapOpacity className={styles.excerpt} onTap={() => showQuoteDetailSheet(quote)}>
      <Icon name="v5/line/quote_indicator" size={20} />
      <span className={styles.text} dir="auto">
        {quote.replace(/\n+/g, " ")}
      </span>
    </TapOpacity>
  );
}
