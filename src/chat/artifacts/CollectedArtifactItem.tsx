/*
 * Draws one row of the starred list: a card that opens the artifact and a star beside it that
 * removes it. The row changes nothing itself; it asks for confirmation and hands the uid to its
 * owner.
 */
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { ArtifactTypeIcon } from "./ArtifactTypeIcon";
import type { Artifact } from "./artifactCalls";
import { artifactTypeOf } from "./artifactType";
import styles from "./CollectedArtifactItem.module.css";

interface CollectedArtifactItemProps {
  artifact: Artifact;
  onOpen: () => void;
  /**
   * Called only after the user has confirmed, so the owner needn't ask again.
   */
  onUnstar: (uid: string) => void;
}

export function CollectedArtifactItem({ artifact, onOpen, onUnstar }: CollectedArtifactItemProps) {
  const text = useTexts();
  const { uid, artifactName, artifactType, clientType } = artifact;
  // Without a uid there is nothing to unstar, and the question isn't even asked.
  async function unstar() {
    const question = { title: text("unfavorite"), content: text("artifactUnfavoriteExplanation") };
    if (uid && (await showConfirmDialog(question))) onUnstar(uid);
  }
  // The star stands beside the card, not inside it, so that a tap on it doesn't also open the
  // artifact. A client type such as "web" is shown as "Web"; the check before it rules out an
  // empty text, which has no first letter.
  return (
    <div className={styles.item}>
      <TapOpacity className={styles.card} onTap={onOpen}>
        <ArtifactTypeIcon type={artifactType} size={40} />
        <span className={styles.words}>
          <span className={styles.name} dir="auto">
            {artifactName}
          </span>
          <span className={styles.about}>
            {text(artifactTypeOf(artifactType) === "html" ? "artifactWebPage" : "artifactContent")}
            {clientType && <span className={styles.client}>{clientType[0]!.toUpperCase() + clientType.slice(1)}</span>}
          </span>
        </span>
      </TapOpacity>
      <SizedAssetIcon
        name="v5/fill/added_favorite"
        ariaLabel={text("unfavorite")}
        iconSize={16}
        boxSize={44}
        className={styles.star}
        onTap={unstar}
      />
    </div>
  );
}
