/*
 * Shows the view model's suggestions as a row of chips. A tap reports the example's place in its
 * chain, then sends the translated label as the message together with the suggestion itself, so
 * the example stays known in any language.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import type { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import styles from "./SuggestionChips.module.css";

/** Examples. A tap sends one, and what is typed in the field stays there. */
export function SuggestionChips({ chat }: { chat: MakeItMoreChatViewModel }) {
  const text = useTexts();
  // The list is empty until the chat is ready and while a step runs, so no example can be tapped
  // then.
  const suggestions = useNotifier(chat, ({ suggestions, generating, isReady }) =>
    isReady && !generating ? suggestions : [],
  );
  return (
    <div className={styles.row}>
      {suggestions.map((suggestion) => (
        <TapOpacity
          key={suggestion.slug}
          className={styles.chip}
          onTap={() => {
            services.eventTracker.reportEvent("mim_chat_example_text_click", { step: String(suggestion.index) });
            chat.send(text(suggestion.textKey), suggestion);
          }}
        >
          {text(suggestion.textKey)}
        </TapOpacity>
      ))}
    </div>
  );
}
