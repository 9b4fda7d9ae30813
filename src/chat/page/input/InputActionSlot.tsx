import { useLayoutEffect, useRef } from "react";
import { AppBotUid, ChatBotConfigCoTyp } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../../ui/controls/Spinner";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { dictate } from "../../input/dictate";
import type { InputDictation } from "../../input/InputDictation";
import styles from "./InputActionSlot.module.css";

/** In ms. */
const longestDoubleTap = 400;

/** Stops the reply that is being written, sends what is typed, or lets the user speak in place of typing. */
export function InputActionSlot({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isGenerating = useNotifier(host, ({ isGenerating }) => isGenerating);
  const canSend = useNotifier(host, ({ canSend }) => canSend);
  const draft = useNotifier(host.input, ({ draft }) => draft);
  const isReady = useNotifier(host.input, (input) => input.canSend());
  const dictation = useNotifier(host.input, ({ dictation }) => dictation);
  const isTemporary = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  const answersInWords = useNotifier(
    host,
    ({ bot }) => bot?.type !== ChatBotConfigCoTyp.artist && bot?.uid !== AppBotUid.artist,
  );
  const canTalk = answersInWords && !isTemporary;
  const hasAttachments = useNotifier(host.input.attachments, ({ tasks }) => tasks.length > 0);

  // Each button can come up under a finger whose tap was meant for the other one. After typing, the new one is meant.
  const changedAt = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is what counts
  useLayoutEffect(() => {
    changedAt.current = performance.now();
  }, [isGenerating]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is what counts
  useLayoutEffect(() => {
    changedAt.current = Number.NEGATIVE_INFINITY;
  }, [draft]);
  // Dictated words are no typing.
  const wasDictating = useRef(false);
  useLayoutEffect(() => {
    if (wasDictating.current && !dictation) changedAt.current = performance.now();
    wasDictating.current = dictation !== undefined;
  }, [dictation]);
  const onTap = (act: () => void) => () => {
    if (performance.now() - changedAt.current > longestDoubleTap) act();
  };
  // The field that a question has left has other buttons, also while its chat is still to open.
  const sentAt = useRef(Number.NEGATIVE_INFINITY);
  const send = onTap(() => {
    sentAt.current = performance.now();
    host.sendInputText(draft.text);
  });
  const onVoiceTap = (act: () => void) => onTap(() => performance.now() - sentAt.current > longestDoubleTap && act());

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
  if (dictation) return <DictationButton dictation={dictation} />;
  if (!draft.text && !hasAttachments) {
    return (
      <div className={styles.voice}>
        <SizedAssetIcon
          name="v5/line/input_microphone"
          ariaLabel={text("dictate")}
          iconSize={24}
          onTap={onVoiceTap(() => dictate(host.input))}
        />
        {canTalk && (
          <SizedAssetIcon
            name="v5/line/input_phone"
            ariaLabel={text("liveVoiceChat")}
            iconSize={24}
            onTap={onVoiceTap(() => host.startRealtimeVoice())}
          />
        )}
      </div>
    );
  }
  return (
    <SizedAssetIcon
      className={styles.send}
      name="v5/fill/chat_send"
      ariaLabel={text("sendMessage")}
      iconSize={36}
      onTap={canSend && isReady ? send : undefined}
    />
  );
}

/** Puts the spoken words into the field. */
function DictationButton({ dictation }: { dictation: InputDictation }) {
  const text = useTexts();
  const isRecording = useNotifier(dictation, ({ isRecording }) => isRecording);
  if (!isRecording) {
    return (
      <span className={styles.waiting}>
        <Spinner size={28} stroke={2} color="var(--colorPair_545C66_ACB0B4)" />
      </span>
    );
  }
  return (
    <SizedAssetIcon
      name="v5/fill/check_circle_fill"
      ariaLabel={text("done")}
      iconSize={32}
      onTap={() => dictation.finish()}
    />
  );
}
