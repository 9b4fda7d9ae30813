/*
 * Draws a titled field for one MemoryText, with the time of its last change and a counter below.
 * Typing goes straight to `memory.write`, and the field shows what the MemoryText then holds,
 * which also decides when to save.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { RelativeTime } from "../../l10n/RelativeTime";
import { useTexts } from "../../l10n/useTexts";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { HintPopover } from "../../ui/overlay/HintPopover";
import { Icon } from "../../ui/theme/Icon";
import type { MemoryText } from "../MemoryText";
import styles from "./MemoryTextEditor.module.css";
import { TextCounter } from "./TextCounter";

/**
 * Only the counter uses this, and longer text is still written: 1500 is shown as usual, 1501 is
 * marked as over.
 */
const most = 1500;

interface MemoryTextEditorProps {
  memory: MemoryText;
  title: string;
  explanation: string;
  hint: string;
}

/** One of the two texts that the user writes for the assistant. */
export function MemoryTextEditor({ memory, title, explanation, hint }: MemoryTextEditorProps) {
  const text = useTexts();
  // Undefined until the text is known, which shows the shimmer. An empty text is known, so it gets
  // the field with its hint.
  const written = useNotifier(memory, (each) => each.text);
  const changedAt = useNotifier(memory, (each) => each.changedAt);
  return (
    <div className={styles.editor}>
      <div className={styles.title}>
        {title}
        <HintPopover label={title}>
          <p className={styles.hint}>{explanation}</p>
        </HintPopover>
      </div>
      {written === undefined ? (
        <ShimmerBox height={90} radius={12} />
      ) : (
        <GrowingTextField
          value={written}
          onChange={(typed) => memory.write(typed)}
          minLines={3}
          maxLines={10}
          placeholder={hint}
          aria-label={title}
        />
      )}
      <div className={styles.foot}>
        {changedAt !== undefined && (
          <>
            <Icon name="v5/line/time" size={14} />
            {text("recentUpdates")} <RelativeTime timeMs={changedAt} />
          </>
        )}
        {written !== undefined && <TextCounter length={written.length} most={most} />}
      </div>
    </div>
  );
}
