import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { ChatInputHost } from "../../ChatInputHost";
import styles from "./InputActionSlot.module.css";

/** Stops the reply that is being written, or sends what is typed. */
export function InputActionSlot({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isGenerating = useNotifier(host, ({ isGenerating }) => isGenerating);
  const canSend = useNotifier(host, ({ canSend }) => canSend);
  const isTextEmpty = useNotifier(host.input, ({ isTextEmpty }) => isTextEmpty);
  if (isGenerating) {
    return (
      <SizedAssetIcon
        name="v5/line/pause"
        ariaLabel={text("stopAnswer")}
        iconSize={24}
        onTap={() => host.stopGenerating?.()}
      />
    );
  }
  return (
    <SizedAssetIcon
      className={styles.send}
      name="v5/fill/chat_send"
      ariaLabel={text("sendMessage")}
      iconSize={36}
      onTap={canSend && !isTextEmpty ? () => host.sendInputText(host.input.text) : undefined}
    />
  );
}
