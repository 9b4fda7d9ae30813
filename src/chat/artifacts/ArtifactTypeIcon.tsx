/*
 * Draws a square box with the symbol and colour of an artifact's type, or a progress ring in the
 * same place and colour while `progress` is given.
 */
import type { CSSProperties } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Icon } from "../../ui/theme/Icon";
import styles from "./ArtifactTypeIcon.module.css";
import { artifactLooks, artifactTypeOf } from "./artifactType";

interface ArtifactTypeIconProps {
  type: string | undefined;
  size: number;
  /** From 0 to 1, while the artifact is being written. */
  progress?: number | undefined;
}

/** The kind of an artifact, or how far it is. */
export function ArtifactTypeIcon({ type, size, progress }: ArtifactTypeIconProps) {
  const text = useTexts();
  const { icon, colour } = artifactLooks[artifactTypeOf(type)];
  // Only undefined brings the symbol back; a progress of 0 still shows the ring. The path length
  // is set to 1, so the fraction serves directly as the dash length: 0.25 draws a quarter of the
  // circle and is announced as 25. The symbol takes 0.6 of the box, 24 px of 40.
  return (
    <span className={styles.box} style={{ "--size": `${size}px`, "--colour": colour } as CSSProperties}>
      {progress === undefined ? (
        <Icon name={icon} size={size * 0.6} />
      ) : (
        <svg
          className={styles.ring}
          viewBox="-12 -12 24 24"
          role="progressbar"
          aria-label={text("commonLoading")}
          aria-valuenow={Math.round(progress * 100)}
        >
          <circle r={10} />
          <circle r={10} pathLength={1} strokeDasharray={`${progress} 1`} />
        </svg>
      )}
    </span>
  );
}
