/*
 * Shows the quoted passage held by the input's view model, with a button that takes it away. A tap
 * on the passage opens it whole in a sheet. Removing only sets the quote in the view model to
 * undefined; the bar then disappears because it listens to that same value.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { VeskConversationInputViewModel } from "../../input/VeskConversationInputViewModel";
import styles from "./QuoteBar.module.css";
import { showQuoteDetailSheet } from "./showQuoteDetailSheet";

/** The passage that the next question is about. */
export function QuoteBar({ input }: { input: VeskConversationInputViewModel }) {
  const text = useTexts();
  const quote = useNotifier(input, ({ quoteText }) => quoteText);
  // An empty string counts as no quote, just as undefined does.
  if (!quote) return null;
  return (
    <div className={styles.bar}>
      <TapOpacity className={styles.passage} onTap={() => showQuoteDetailSheet(quote)}>
        <Icon name="v5/fill/message_quote" size={24} />
        <span className={styles.text} dir="auto">
          {quote}
        </span>
      </TapOpacity>
      <SizedAssetIcon
        className={styles.remove}
        name="v3/fill/close_circle_white"
        ariaLabel={text("remove")}
        iconSize={20}
        onTap={() => input.setQuote(undefined)}
      />
    </div>
  );
}
