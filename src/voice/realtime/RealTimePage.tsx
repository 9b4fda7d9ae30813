/*
 * Shows a live talk and passes the user's taps on to the view model, which holds all the state.
 * `model` creates it, and the page reads small pieces of it through `useNotifier`. From these it
 * derives one state that decides what the call frame shows: the time and the scene only while
 * connected, a tap to retry only after an error.
 */
import { useNotifier } from "../../foundation/useNotifier";
import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { TopBar } from "../../ui/controls/page/TopBar";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { Icon } from "../../ui/theme/Icon";
import { CallFrame } from "../talk/CallFrame";
import styles from "./RealTimePage.module.css";
import { realTimeScenes } from "./RealTimeScene";
import { RealTimeViewModel } from "./RealTimeViewModel";

export function model(parameters: ParametersOf<"/home/chat/real_time">, page: PageHandle): RealTimeViewModel {
  return new RealTimeViewModel(parameters, page);
}

/** The live talk with the assistant. The user can interrupt its answers. */
export default function RealTimePage({ model }: PageProps<"/home/chat/real_time", RealTimeViewModel>) {
  const text = useTexts();
  // Hanging up leaves `connectionState` as it was, often "success". Putting `isOver` first hides
  // the time and the scene at once, and takes away the tap that connects again.
  const state = useNotifier(model, ({ connectionState, isOver }) => (isOver ? "over" : connectionState));
  const answer = useNotifier(model, ({ responseStatus }) => responseStatus);
  const isUserSpeaking = useNotifier(model, ({ isUserSpeaking }) => isUserSpeaking);
  const hint = useNotifier(model, hintOf);
  const isConnected = state === "success";
  return (
    <CallFrame
      top={<TopBar title={<Title model={model} isConnected={isConnected} />} />}
      isOpen={isConnected}
      answer={isConnected ? answer : "none"}
      detail={isConnected && <SceneChip model={model} />}
      hint={hint && text(hint)}
      isUserSpeaking={isUserSpeaking}
      onTap={state === "error" ? () => model.retryConnection() : undefined}
      onHangUp={() => model.endLiveVoice()}
    />
  );
}

/**
 * The order matters: once the user has hung up, no hint may show, whatever the connection does.
 * The hint to start speaking doesn't come back after a reconnection, since the model never resets
 * `hasUserSpoken`.
 */
function hintOf({ connectionState, hasUserSpoken, isOver }: RealTimeViewModel): PlainMessageKey | undefined {
  if (isOver) return undefined;
  if (connectionState === "error") return "callInterrupted";
  if (connectionState === "loading") return "connecting";
  return hasUserSpoken ? undefined : "startSpeakingHint";
}

function Title({ model, isConnected }: { model: RealTimeViewModel; isConnected: boolean }) {
  // The seconds have a stream of their own, so a tick of the clock doesn't notify the listeners of
  // the whole model.
  const seconds = useNotifier(model.elapsedSeconds);
  // 75 seconds give "01:15". There are no hours, so the minutes go on past 59: 3725 seconds give
  // "62:05".
  const time = [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, "0")).join(":");
  return (
    <span className={styles.title}>
      Tessor
      {isConnected && (
        <span className={styles.time} role="timer">
          {time}
        </span>
      )}
    </span>
  );
}

function SceneChip({ model }: { model: RealTimeViewModel }) {
  const text = useTexts();
  const scene = useNotifier(model, ({ scene }) => scene);
  const { icon, name } = realTimeScenes[scene];
  return (
    <TapOpacity className={styles.scene} throttle={200} onTap={() => model.switchRealtimeScene()}>
      <Icon name={icon} size={20} />
      {name(text)}
    </TapOpacity>
  );
}
