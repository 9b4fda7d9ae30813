/*
 * Chooses the controls from the status of the view model and passes taps back to it. Finishing
 * ends only the recording, so that its translation can follow, while cancelling stops the whole
 * turn. A failed request offers a retry, which keeps the page open even if the user refuses the
 * microphone. The remaining states get the start button.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { SoundWave } from "../../ui/controls/SoundWave";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import styles from "./TranslatorControls.module.css";
import type { VoiceTranslateViewModel } from "./VoiceTranslateViewModel";

/** The buttons for what the user can do now: begin, finish, stop, or try again. */
export function TranslatorControls({ model }: { model: VoiceTranslateViewModel }) {
  const text = useTexts();
  // An error of the recording gets the plain start button instead of the banner, as the model has
  // already shown a message about the microphone.
  const { status, isRecordingError } = useNotifier(model, ({ state }) => state);
  return (
    <div className={styles.controls}>
      {status === "listening" ? (
        <AppPillButton size="large" label={text("finish")} onTap={() => model.interruptVoiceTranslate()} />
      ) : status === "recognizing" || status === "translating" ? (
        <AppPillButton
          size="large"
          type="secondary"
          label={text("tapToCancel")}
          onTap={() => model.stopVoiceTranslate()}
        />
      ) : status === "error" && !isRecordingError ? (
        <div className={styles.banner} role="alert">
          <Icon name="v3/line/info" size={20} />
          <span className={styles.message}>{text("commonRequestFailed")}</span>
          <AppPillButton
            size="small"
            icon={<Icon name="v3/line/refresh" size={16} />}
            label={text("retry")}
            onTap={() => model.startVoiceTranslate({ closesIfRefused: false })}
          />
        </div>
      ) : (
        <StartControl model={model} />
      )}
    </div>
  );
}

/**
 * Stands for idle, for a finished translation and for a recording error, so it must work with and
 * without a result.
 */
function StartControl({ model }: { model: VoiceTranslateViewModel }) {
  const text = useTexts();
  const isSpeaking = useNotifier(model, ({ isSpeaking }) => isSpeaking);
  // The hint stays until the first translation, and comes back whenever the status is idle. When
  // it's hidden, its element remains and only carries a mark for the stylesheet.
  const showHint = useNotifier(model, ({ showHint, state }) => showHint || state.status === "idle");
  // A turn without recognized words can also end as translated, so the text is checked as well as
  // the voice before a replay is offered.
  const hasVoice = useNotifier(
    model,
    ({ state }) => state.status === "translated" && !!state.translation && !!state.voice,
  );
  return (
    <>
      <p className={styles.hint} data-hidden={!showHint || undefined}>
        {text("tapToSpeak")}
      </p>
      <div className={styles.buttons}>
        <TapOpacity
          className={styles.start}
          ariaLabel={text("startSpeaking")}
          onTap={() => model.startVoiceTranslate()}
        >
          <Icon name="v3/line/chat_mic" size={32} />
        </TapOpacity>
        {hasVoice && (
          <TapOpacity
            className={styles.replay}
            ariaLabel={text(isSpeaking ? "stopReading" : "speak")}
            onTap={() => (isSpeaking ? model.stopTranslationAudio() : model.playTranslationAudio())}
          >
            {isSpeaking ? <SoundWave size={24} /> : <Icon name="v5/line/volume_max" size={24} />}
          </TapOpacity>
        )}
      </div>
    </>
  );
}
