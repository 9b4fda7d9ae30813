/*
 * Renders the clips that the player holds in its window and marks the first as the one to be seen.
 * The player decides what the window holds; the view follows it and hands each video element back
 * through attachVideo.
 */
import { logError } from "../../../foundation/log/logger";
import { useNotifier } from "../../../foundation/useNotifier";
import { useFileAddress } from "../../../ui/pictures/useFileAddress";
import type { ImageSequencePlayer } from "./ImageSequencePlayer";
import { type Clip, isVideo } from "./MakeItMoreVideoProject";
import styles from "./SequenceView.module.css";

/** What the player shows. The next picture or clip is loaded already, but hidden. */
export function SequenceView({ player }: { player: ImageSequencePlayer }) {
  // Frames are keyed by path, so when the second node becomes the first, its element stays with
  // what it has loaded and only data-seen changes.
  const nodes = useNotifier(player, ({ window }) => window);
  return (
    <div className={styles.view}>
      {nodes.map(({ clip }, index) => (
        <Frame key={clip.path} clip={clip} player={player} isSeen={index === 0} />
      ))}
    </div>
  );
}

interface FrameProps {
  clip: Clip;
  player: ImageSequencePlayer;
  isSeen: boolean;
}

function Frame({ clip, player, isSeen }: FrameProps) {
  const address = useFileAddress(clip.path) ?? undefined; // a clip without its file stays empty
  // With undefined React leaves the attribute out, whereas false would be written as the text
  // "false" and still match a plain [data-seen] selector.
  const look = { className: styles.frame, "data-seen": isSeen || undefined, src: address };
  if (!isVideo(clip)) return <img {...look} alt="" />;
  return (
    <video
      {...look}
      ref={(video) => (video ? player.attachVideo(clip, video) : undefined)}
      muted
      playsInline
      preload="auto"
      disablePictureInPicture
      onError={({ currentTarget: { error } }) =>
        logError("ImageSequencePlayer", `Video initialization failed ${error?.message}`)
      }
    />
  );
}
