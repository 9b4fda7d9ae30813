/*
 * Lays out the quick actions as a row of cards under a heading and reports taps to its owner. It
 * holds no state and opens nothing itself. Position decides which card may move: the first one
 * plays its video if it has one, the others show pictures.
 */
import type { VideoQuickAction } from "../../data/records/config/VideoPageConfig";
import offerCards from "../../generation/tools/OfferCards.module.css";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { SilentVideo } from "../../ui/video/SilentVideo";
import styles from "./VideoQuickActionList.module.css";

interface VideoQuickActionListProps {
  /**
   * The order matters, since the first action is the one that may play a video.
   */
  actions: readonly VideoQuickAction[];
  /** Called right in the tap. */
  onTap: (action: VideoQuickAction) => unknown;
}

/** Ready effects for videos, side by side. Without any there is no list. */
export function VideoQuickActionList({ actions, onTap }: VideoQuickActionListProps) {
  // This hook stands before the early return because React needs the same hooks on each render,
  // also when the list goes from empty to filled.
  const text = useTexts();
  if (actions.length === 0) return null;
  return (
    <section className={offerCards.section}>
      <h2 className={offerCards.heading}>{text("quickApps")}</h2>
      <ul className={offerCards.row} aria-label={text("quickApps")}>
        {actions.map((action, index) => (
          <li key={`${action.key} ${action.videoUrl}`}>
            <TapOpacity className={styles.card} onTap={() => onTap(action)}>
              <ActionPicture action={action} moves={index === 0} />
              <span className={styles.title} dir="auto">
                {action.title}
              </span>
              {action.badge && <span className={styles.badge}>{action.badge}</span>}
            </TapOpacity>
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * Two conditions must hold for a video: the card is the first, and the action has a `videoUrl`.
 * The picture is then the video's placeholder; otherwise it's all that is shown.
 */
function ActionPicture({ action: { imageUrl = "", videoUrl }, moves }: { action: VideoQuickAction; moves: boolean }) {
  const picture = <NetworkImageView url={imageUrl} stretched fit="cover" placeholder={null} errorView={null} />;
  return moves && videoUrl ? <SilentVideo url={videoUrl} placeholder={picture} /> : picture;
}
