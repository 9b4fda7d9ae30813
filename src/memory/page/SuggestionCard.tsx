/*
 * Shows one suggested change to the memory with buttons to regenerate, edit, reject or accept it.
 * Rejecting goes directly to the shared suggestions, while accepting is left to `onAccept`. Edited
 * and regenerated words take that path too: `rewrite` makes a suggestion with the new content, and
 * that is accepted at once, without a further tap.
 */
import { UnsentText } from "../../data/UnsentText";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { RelativeTime } from "../../l10n/RelativeTime";
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { MemorySuggestion } from "../memoryRequests";
import { askForMemory } from "./askForMemory";
import { regenerateSuggestion } from "./regenerateSuggestion";
import styles from "./SuggestionCard.module.css";

interface SuggestionCardProps {
  suggestion: MemorySuggestion;
  onAccept: (suggestion: MemorySuggestion) => void;
}

/**
 * Any other action, also a missing one, is labelled "updated" below.
 */
const kinds = { add: "memoryAddedOn", delete: "memoryForgotten" } as const;

/** One thing that the assistant wants to remember, change or forget. */
export function SuggestionCard({ suggestion, onAccept }: SuggestionCardProps) {
  // `texts` is the hook's and serves the drawing. `edit` runs after a tap, where no hook may be
  // called, and so uses the imported `text`.
  const texts = useTexts();
  const { suggestions } = services.tessorMemory;
  // While the decision is under way the card is inert, so it can't be decided a second time from
  // here.
  const isDeciding = useNotifier(suggestions, ({ deciding }) => deciding.has(suggestion.id));
  const { action, createdAt, oldContent = "", newContent = "" } = suggestion;
  const isDeletion = action === "delete";

  async function edit() {
    // The key contains the id, which keeps the words for different suggestions apart.
    const typed = new UnsentText(`suggestion/${suggestion.id}`, newContent);
    const content = await askForMemory({
      title: text("memoryEdit"),
      confirmText: text("save"),
      initial: newContent,
      typed,
    });
    // Runs however the dialog ends, so leaving it drops the typed words as well.
    typed.forget();
    // Leaving the dialog gives nothing, and the suggestion stays undecided.
    if (content) onAccept(suggestions.rewrite(suggestion, content));
  }
  async function regenerate() {
    const content = await regenerateSuggestion(suggestion);
    if (content) onAccept(suggestions.rewrite(suggestion, content));
  }
  // A deletion has no new words to change, so its first two entries are false and are skipped when
  // drawing. The others hold the icon, the text's name, which is also the React key, and the
  // action.
  const buttons = [
    !isDeletion && (["v5/line/refresh", "regenerate", regenerate] as const),
    !isDeletion && (["v3/line/pen", "edit", edit] as const),
    ["v5/line/reject", "memoryReject", () => suggestions.reject(suggestion)] as const,
    ["v3/line/check", "memoryAdopt", () => onAccept(suggestion)] as const,
  ];
  // A deletion shows the old words, an update both. For an addition `oldContent` is empty, which
  // makes the label empty too, so the new words stand alone.
  return (
    <div className={styles.card} inert={isDeciding}>
      {isDeletion && <Labelled label={texts("memoryUserForgets")} content={oldContent} />}
      {!isDeletion && oldContent && <Labelled label={texts("memoryBefore")} content={oldContent} />}
      {!isDeletion && <Labelled label={oldContent && texts("memoryNow")} content={newContent} />}
      <span className={styles.foot}>
        <span className={styles.kind}>
          {createdAt !== undefined && (
            <>
              <RelativeTime timeMs={createdAt} />
              {" · "}
            </>
          )}
          <span className={isDeletion ? styles.forgotten : ""}>
            {texts(kinds[action as keyof typeof kinds] ?? "updated")}
          </span>
        </span>
        {buttons.map(
          (button) =>
            button && (
              <SizedAssetIcon
                key={button[1]}
                name={button[0]}
                ariaLabel={texts(button[1])}
                iconSize={20}
                boxSize={44}
                className={button[1] === "memoryAdopt" ? styles.accept : ""}
                onTap={button[2]}
              />
            ),
        )}
      </span>
    </div>
  );
}

function Labelled({ label, content }: { label: string; content: string }) {
  // With `dir="auto"` the browser takes the direction from the words themselves, which may be in
  // another script than the app's language.
  return (
    <p className={styles.words} dir="auto">
      {label && <span className={styles.label}>{label} </span>}
      {content}
    </p>
  );
}
