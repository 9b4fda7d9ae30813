/*
 * Shows the thoughts behind an answer as titled sections that can be folded. `Thoughts` works out
 * which one is still growing, and `Thought` draws each with its title and lines. What the user has
 * turned is kept in the row under the thought's `uid`.
 */
import type { AgentStatusItem } from "../../../../data/records/AgentStatusItem";
import { useNotifier } from "../../../../foundation/useNotifier";
import { useTexts } from "../../../../l10n/useTexts";
import { TapOpacity } from "../../../../ui/controls/TapOpacity";
import { Icon } from "../../../../ui/theme/Icon";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import { useMessageRowContext } from "../MessageRowContext";
import styles from "./Thoughts.module.css";

interface ThoughtsProps {
  row: MessageItemViewModel;
  thoughts: readonly AgentStatusItem[];
}

/** What the service thought before it answered. */
export function Thoughts({ row, thoughts }: ThoughtsProps) {
  const isThinking = useNotifier(row, ({ isWaiting }) => isWaiting);
  return (
    <div className={styles.thoughts}>
      {thoughts.map((thought, index) => (
        <Thought
          key={thought.uid ?? index}
          row={row}
          thought={thought}
          isGrowing={isThinking && thought === thoughts.at(-1)}
        />
      ))}
    </div>
  );
}

interface ThoughtProps {
  row: MessageItemViewModel;
  thought: AgentStatusItem;
  /**
   * True for the last thought only, and only while the row is waiting.
   */
  isGrowing: boolean;
}

function Thought({ row, thought: { uid, metadata = {} }, isGrowing }: ThoughtProps) {
  const text = useTexts();
  const { isShared = false } = useMessageRowContext();
  // Without a `uid` there is no key to keep the state under, and a growing thought stays open.
  // Both get a plain title instead of a button.
  const canFold = uid !== undefined && !isGrowing;
  // Being turned means differing from the default, and the default depends on `isShared`.
  // Unturned, a thought is open normally and folded when shared; a tap reverses either.
  const isFolded = useNotifier(row, (row) => canFold && row.isTurned(uid) !== isShared);
  const { title, description, reasoningDetail, reasoningReflection } = metadata;
  const whole = [reasoningDetail, reasoningReflection].filter(Boolean).join("\n");
  // A folded thought still shows its description, if it has one.
  const shown = ((isFolded ? description : whole) ?? "").trim();
  // The title carries the growing mark only until there are words; from then on the body has it.
  const name = (
    <span className={styles.name} data-growing={(isGrowing && !shown) || undefined} dir="auto">
      {title || text("reasoning")}
    </span>
  );
  return (
    <div>
      {canFold ? (
        <TapOpacity className={styles.title} data-thought="" aria-expanded={!isFolded} onTap={() => row.turn(uid)}>
          {name}
          <Icon name="v3/line/arrow_up" size={16} className={isFolded ? styles.folded : styles.unfolded} />
        </TapOpacity>
      ) : (
        <div className={styles.title}>{name}</div>
      )}
      {shown && (
        <div className={styles.body} data-growing={isGrowing || undefined}>
          {shown.split("\n").map((line, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: lines only follow at the end
            <p key={index} dir="auto">
              {line}
            </p>
          ))}
        </div>
      )}
    </div>
  );
}
