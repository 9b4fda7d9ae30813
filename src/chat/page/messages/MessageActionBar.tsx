import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { copyText } from "../../../ui/reply/copyText";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { useChat } from "../CurrentChat";
import styles from "./MessageActionBar.module.css";

/** What can be done with the newest answer, once it is complete. */
export function MessageActionBar({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  const chat = useChat();
  const isGenerating = useNotifier(row, ({ isGenerating }) => isGenerating);
  if (isGenerating) return null;
  return (
    <div className={styles.bar}>
      <SizedAssetIcon
        name="v3/line/refresh"
        ariaLabel={text("answerAgain")}
        iconSize={20}
        boxSize={36}
        onTap={() => chat.answerAgain()}
      />
      {row.text && (
        <SizedAssetIcon
          name="v5/line/copy"
          ariaLabel={text("copy")}
          iconSize={20}
          boxSize={36}
          onTap={() => copyText(row.text)}
        />
      )}
    </div>
  );
}
