/*
 * Draws one group of samples as a strip of cards, and hands the tapped sample to `openSample`,
 * which does nothing for one without a video. The component is memoised: as long as the view model
 * keeps the same group object, redraws of the tab around it, such as those on scrolling, skip the
 * row.
 */
import { memo } from "react";
import type { VideoShowcaseItem } from "../../data/records/config/VideoPageConfig";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import offerCards from "../../generation/tools/OfferCards.module.css";
import { useTexts } from "../../l10n/useTexts";
import { KeyedStrip } from "../../ui/controls/lists/KeyedStrip";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { ShowcaseGroup } from "./groupShowcase";
import { openSample } from "./openSample";
import styles from "./ShowcaseRow.module.css";

/**
 * The video's address comes first, so two samples that share a picture still differ. With the
 * video "a.mp4" the key is "sample a.mp4"; the picture's address serves only where there is no
 * video.
 */
const keyOf = ({ imageUrl, videoUrl }: VideoShowcaseItem) => `sample ${videoUrl ?? imageUrl}`;

/** The samples of one group side by side, as pictures. */
export const ShowcaseRow = memo(function ShowcaseRow({ group: { name, items } }: { group: ShowcaseGroup }) {
  const text = useTexts();
  return (
    <section className={offerCards.section}>
      {name && <h2 className={offerCards.heading}>{name}</h2>}
      <KeyedStrip items={items} keyOf={keyOf} className={styles.row} ariaLabel={name || text("video")}>
        {(sample) => (
          <TapOpacity
            className={styles.card}
            ariaLabel={sample.description ?? text("video")}
            onTap={() => openSample(sample)}
          >
            {sample.imageUrl && (
              // A plain image costs least: there can be hundreds.
              <img src={mediaAddress(sample.imageUrl)} width={168} height={126} decoding="async" alt="" />
            )}
            {sample.modelName && (
              <span className={styles.model} dir="auto">
                {sample.modelName}
              </span>
            )}
          </TapOpacity>
        )}
      </KeyedStrip>
    </section>
  );
});
