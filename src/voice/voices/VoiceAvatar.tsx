/*
 * Draws a voice's own picture or a general sound icon, and lays a spinner over it while the sample
 * loads, or a wave while it plays. The other play states show the picture alone.
 */
import { SoundWave } from "../../ui/controls/SoundWave";
import { Spinner } from "../../ui/controls/Spinner";
import { Icon } from "../../ui/theme/Icon";
import { type IconName, icons } from "../../ui/theme/icons";
import type { VoicePlayState } from "../AudioPlayer";
import type { VoiceSelection } from "../routes";
import styles from "./VoiceAvatar.module.css";

interface VoiceAvatarProps {
  voice: VoiceSelection;
  playState: VoicePlayState;
}

/** The picture of a voice. It also shows when the voice's sample is loading or playing. */
export function VoiceAvatar({ voice: { uid, isBuiltIn }, playState }: VoiceAvatarProps) {
  const picture = `v3/other/avatar_${uid}`;
  // Built-in voices can have a picture: "nova" looks for `v3/other/avatar_nova`. The lookup in
  // `icons` is what makes the cast below hold, and a voice without an entry gets the general icon.
  const isPictured = isBuiltIn && picture in icons;
  return (
    <span className={styles.avatar} data-voice={isPictured ? uid : undefined}>
      <Icon name={isPictured ? (picture as IconName) : "v3/line/audio"} size={20} />
      {(playState === "playing" || playState === "loading") && (
        <span className={styles.sound}>
          {playState === "playing" ? <SoundWave size={20} /> : <Spinner size={16} stroke={2} color="currentColor" />}
        </span>
      )}
    </span>
  );
}
