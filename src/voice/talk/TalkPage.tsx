/*
 * Shows a talk in turns as a call screen. The view model's state picks the hint, the answer's
 * bubble and whether a tap counts, and taps and hanging up go back to the view model, which
 * changes the state in turn.
 */
import { useNotifier } from "../../foundation/useNotifier";
import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { TopBar } from "../../ui/controls/page/TopBar";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { CallFrame } from "./CallFrame";
import type { TalkState } from "./TalkRecognizeTask";
import { TalkViewModel } from "./TalkViewModel";

export function model(parameters: ParametersOf<"/talk">, page: PageHandle): TalkViewModel {
  return new TalkViewModel(parameters, page);
}

/**
 * The record type demands an entry for each state, so a new one can't be forgotten. With undefined
 * the hint line stays empty.
 */
const hints: Readonly<Record<TalkState, PlainMessageKey | undefined>> = {
  idle: "connecting",
  startTalking: "pleaseSpeakListening",
  speaking: "tapToSendManually",
  recognizing: undefined,
  playAnswer: "tapToInterrupt",
};
const answers = { recognizing: "waiting", playAnswer: "speaking" } as const;

/** A talk in turns: the user speaks, the bot answers aloud, and so on, without a touch. */
export default function TalkPage({ model }: PageProps<"/talk", TalkViewModel>) {
  const text = useTexts();
  const state = useNotifier(model, ({ state }) => state);
  const isUserSpeaking = useNotifier(model, ({ isUserSpeaking }) => isUserSpeaking);
  const name = useNotifier(model.chat, ({ bot }) => bot?.name);
  const hint = hints[state];
  // In other states `onTap` is undefined and CallFrame leaves out the tap surface. That surface
  // takes the hint as its label, so a state that takes taps needs a hint.
  const takesTap = state === "speaking" || state === "playAnswer";
  return (
    <CallFrame
      top={<TopBar leading={<span />} title={name} />}
      isOpen={state !== "idle"}
      answer={state === "recognizing" || state === "playAnswer" ? answers[state] : "none"}
      hint={hint && text(hint)}
      isUserSpeaking={isUserSpeaking}
      onTap={takesTap ? () => model.handleTap() : undefined}
      onHangUp={() => model.hangUp()}
    />
  );
}
