import { useLayoutEffect, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./InputActionSlot.module.css";

/** In ms. */
const longestDoubleTap = 400;

/** Stops the reply that is being written, or sends what is typed. */
export function InputActionSlot({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isGenerating = useNotifier(host, ({ isGenerating }) => isGenerating);
  const canSend = useNotifier(host, ({ canSend }) => canSend);
  const draft = useNotifier(host.input, ({ draft }) => draft);
  const isReady = useNotifier(host.input, (input) => input.canSend());

  // Each button comes up under a finger whose tap was meant for the other one. Who types in between means the new one.
  const changedAt = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is what counts
  useLayoutEffect(() => {
    changedAt.current = performance.now();
  }, [isGenerating]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is what counts
  useLayoutEffect(() => {
    changedAt.current = Number.NEGATIVE_INFINITY;
  }, [draft]);
  const onTap = (act: () => void) => () => {
    if (performance.now() - changedAt.current > longestDoubleTap) act();
  };

  if (isGenerating) {
    return (
      <SizedAssetIcon
        name="v5/line/pause"
        ariaLabel={text("stopAnswer")}
        iconSize={24}
        onTap={onTap(() => host.stopGenerating?.())}
      />
    );
  }
  return (
    <SizedAssetIcon
      className={styles.send}
      name="v5/fill/chat_send"
      ariaLabel={text("sendMessage")}
      iconSize={36}
      onTap={canSend && isReady ? onTap(() => host.sendInputText(draft.text)) : undefined}
    />
  );
}
