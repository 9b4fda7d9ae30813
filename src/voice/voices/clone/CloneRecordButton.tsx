/*
 * Turns pointer and key events into the model's press, slide, release and drop. The model decides
 * what each of them means, so events that arrive while nothing is held do no harm. The label gives
 * way to a spinner once the button is held, and to a sound wave when the first sound arrives.
 */
import type { KeyboardEvent, PointerEvent } from "react";
import { useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SoundWave } from "../../../ui/controls/SoundWave";
import { Spinner } from "../../../ui/controls/Spinner";
import styles from "./CloneRecordButton.module.css";
import type { VoiceCloneViewModel } from "./VoiceCloneViewModel";

/** Records as long as it's held. Sliding up before letting go drops the recording. */
export function CloneRecordButton({ model }: { model: VoiceCloneViewModel }) {
  const text = useTexts();
  const isHeld = useNotifier(model, ({ isHeld }) => isHeld);
  const isRecording = useNotifier(model, ({ isRecording }) => isRecording);
  const isDropping = useNotifier(model, ({ isDropping }) => isDropping);
  const isReady = useNotifier(model, ({ readText }) => readText !== "");
  // Where the press began, in px from the top of the window. Since clientY grows downwards, start
  // minus current is positive above it: pressed at 600 and moved to 540 gives 60, beyond the
  // model's limit of 50.
  const start = useRef(0);

  function onPointerDown(event: PointerEvent<HTMLButtonElement>) {
    // A second finger or another mouse button must not start a recording or move the starting
    // point.
    if (!event.isPrimary || event.button !== 0) return;
    // Keeps moves and the release coming to this button after the finger has slid off it.
    event.currentTarget.setPointerCapture(event.pointerId);
    start.current = event.clientY;
    model.press();
  }
  const isHoldKey = ({ key }: KeyboardEvent) => key === " " || key === "Enter";
  return (
    <button
      type="button"
      className={`${styles.button} ${isDropping ? styles.dropping : ""}`}
      disabled={!isReady}
      aria-pressed={isRecording}
      aria-label={text("holdToSpeak")}
      onPointerDown={onPointerDown}
      onPointerMove={({ clientY }) => model.slide(start.current - clientY)}
      onPointerUp={() => model.release()}
      onPointerCancel={() => model.drop()}
      onKeyDown={(event) => isHoldKey(event) && !event.repeat && model.press()}
      onKeyUp={(event) => isHoldKey(event) && model.release()}
      onBlur={() => model.drop()}
      onContextMenu={(event) => event.preventDefault()}
    >
      {isRecording ? (
        <SoundWave size={28} />
      ) : isHeld ? (
        <Spinner size={24} stroke={2} color="currentColor" />
      ) : (
        text("holdToSpeak")
      )}
    </button>
  );
}
