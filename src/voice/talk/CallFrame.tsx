import type { ReactNode } from "react";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { SoundWave } from "../../ui/controls/SoundWave";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { Tappable } from "../../ui/touch/Tappable";
import styles from "./CallFrame.module.css";
import { VoiceOrb } from "./VoiceOrb";

interface CallFrameProps {
  top: ReactNode;
  /** The user can talk. */
  isOpen: boolean;
  /** What the assistant or the bot does. */
  answer: "none" | "waiting" | "speaking";
  /** Below the orb. */
  detail?: ReactNode;
  /** The line above the red button. */
  hint: string | undefined;
  /** Shows a sound wave above the hint. */
  isUserSpeaking: boolean;
  /** What a tap anywhere does. The hint says what that is. */
  onTap: (() => void) | undefined;
  onHangUp: () => void;
}

/** What a talk looks like, whether it's live or in turns. */
export function CallFrame({ top, isOpen, answer, detail, hint, isUserSpeaking, onTap, onHangUp }: CallFrameProps) {
  const text = useTexts();
  return (
    <AppPageFrame top={top} background="var(--colorPair_FFFFFF_222425)">
      <div className={styles.call}>
        {onTap && <Tappable className={styles.surface} ariaLabel={hint} throttle={200} onTap={onTap} />}
        <div className={styles.stage}>
          <VoiceOrb isOpen={isOpen} />
          {answer !== "none" && (
            <span className={styles.bubble} data-state={answer}>
              <SoundWave size={28} />
            </span>
          )}
        </div>
        <div className={styles.detail}>{detail}</div>
        <div className={styles.user}>
          {isUserSpeaking && (
            <span className={styles.wave}>
              <SoundWave size={32} />
            </span>
          )}
          <p className={styles.hint} role="status">
            {hint}
          </p>
        </div>
        <TapOpacity className={styles.hangUp} data-lower-bar ariaLabel={text("exit")} throttle={200} onTap={onHangUp}>
          <Icon name="v3/line/close" size={24} />
        </TapOpacity>
      </div>
    </AppPageFrame>
  );
}
