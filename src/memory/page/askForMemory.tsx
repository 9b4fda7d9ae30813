import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { ValueStream } from "../../platform/ValueStream";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import styles from "./askForMemory.module.css";
import { firstCharacters } from "./firstCharacters";
import { TextCounter } from "./TextCounter";

/** How much of a single memory the service keeps. */
const most = 100;

interface MemoryQuestion {
  title: string;
  confirmText: string;
  /** Stands in the field already. */
  initial?: string | undefined;
  /** Follows what is written. */
  typed?: ValueStream<string>;
  /** It counts as an answer as it is. */
  acceptsInitial?: boolean;
  /** The words are the service's own, and so none of them is too much. */
  isUnlimited?: boolean;
}

/** Lets the user write something short. Returns nothing when they leave. */
export async function askForMemory({
  title,
  confirmText,
  initial = "",
  typed = new ValueStream(initial),
  acceptsInitial = false,
  isUnlimited = false,
}: MemoryQuestion): Promise<string | undefined> {
  const isAnswer = () => typed.value.trim() !== "" && (acceptsInitial || typed.value.trim() !== initial);
  const confirmEnabled = new ValueStream(isAnswer());
  typed.subscribe(() => confirmEnabled.set(isAnswer()));
  const isConfirmed = await showConfirmDialog({
    title,
    confirmText,
    confirmColor: "var(--colorBrandFill)",
    confirmEnabled,
    children: <MemoryItemInput typed={typed} isUnlimited={isUnlimited} />,
  });
  const answer = typed.value.trim();
  return isConfirmed && (isUnlimited ? answer : firstCharacters(answer, most));
}

function MemoryItemInput({ typed, isUnlimited }: { typed: ValueStream<string>; isUnlimited: boolean }) {
  const text = useTexts();
  const value = useNotifier(typed);
  return (
    <div className={styles.input}>
      <GrowingTextField
        autoFocus
        value={value}
        onChange={(latest) => typed.set(latest)}
        minLines={3}
        maxLines={5}
        placeholder={text("memoryWriterExample")}
      />
      {!isUnlimited && (
        <span className={styles.foot}>
          {value.length > most && text("exceededText")}
          <TextCounter length={value.length} most={most} />
        </span>
      )}
    </div>
  );
}
