/*
 * Shows the pictures of a step under a header with icon and title. At first only one row is drawn;
 * if there are more pictures, a toggle in the header switches between that row and all of them.
 */
import { type ReactNode, useState } from "react";
import type { AgentStatusImageInfo } from "../../../../data/records/AgentStatusItem";
import { useTexts } from "../../../../l10n/useTexts";
import { TapOpacity } from "../../../../ui/controls/TapOpacity";
import { Icon } from "../../../../ui/theme/Icon";
import { PictureTile } from "./PictureTile";
import styles from "./StepPictures.module.css";

/**
 * Both the cut and the condition for the toggle: three pictures show without a toggle, four show
 * as three with one.
 */
const inOneRow = 3;

interface StepPicturesProps {
  icon: ReactNode;
  text: string;
  /**
   * Each needs a `url`, because the tiles assert it; `WrittenStep` filters out those without.
   */
  pictures: readonly AgentStatusImageInfo[];
}

/** The pictures that a step has found: one row of them, or all. */
export function StepPictures({ icon, text: title, pictures }: StepPicturesProps) {
  const text = useTexts();
  // Kept in the component, so pictures that are mounted anew start folded.
  const [isExpanded, setIsExpanded] = useState(false);
  const shown = isExpanded ? pictures : pictures.slice(0, inOneRow);
  return (
    <div className={styles.card}>
      <div className={styles.header}>
        {icon}
        <p className={styles.title} dir="auto">
          {title}
        </p>
        {pictures.length > inOneRow && (
          <TapOpacity
            className={styles.toggle}
            aria-expanded={isExpanded}
            onTap={() => setIsExpanded((before) => !before)}
          >
            {text(isExpanded ? "fold" : "expand")}
            <Icon name="v5/line/litte_arrow_down" size={12} className={isExpanded ? styles.up : ""} />
          </TapOpacity>
        )}
      </div>
      <div className={styles.pictures}>
        {shown.map(({ url, thumbnailUrl }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may come twice
          <PictureTile key={index} url={url!} thumbnail={thumbnailUrl} />
        ))}
      </div>
    </div>
  );
}
