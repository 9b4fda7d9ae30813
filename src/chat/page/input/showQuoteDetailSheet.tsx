/*
 * Opens a sheet of full height that shows a quoted passage as one paragraph. The text follows the
 * chat's font size setting, and its direction is taken from the passage itself.
 */
import { useSetting } from "../../../foundation/storage/readSetting";
import { text } from "../../../l10n/texts";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import styles from "./showQuoteDetailSheet.module.css";

/** Shows a quoted passage whole. */
export function showQuoteDetailSheet(quote: string): void {
  void showAppSheet(<QuoteDetailSheet quote={quote} />, { title: text("quote"), heightFactor: 1 });
}

function QuoteDetailSheet({ quote }: { quote: string }) {
  const isLarge = useSetting("chatFontSize") === "large";
  return (
    <p className={`${styles.quote} ${isLarge ? styles.large : ""}`} dir="auto">
      {quote}
    </p>
  );
}
