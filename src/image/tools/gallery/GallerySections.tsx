/*
 * Draws the gallery's examples as titled rows and opens one in large when it is tapped. The
 * gallery's state decides between placeholder, retry view and rows; groupGalleryByModel sorts the
 * items into rows, using the style names from the app's configuration. Work is put off in two
 * steps: a row creates its cards only when it comes near, and a card's image gets its address only
 * when it comes near itself. Opening passes the whole item as JSON, so the preview needs no
 * request for its data.
 */
import { memo, useEffect, useMemo, useRef, useState } from "react";
import { mediaAddress } from "../../../foundation/requests/webAddresses";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { VideoBadge } from "../../../generation/results/VideoBadge";
import { useTexts } from "../../../l10n/useTexts";
import { FailureView } from "../../../ui/controls/FailureView";
import { KeyedStrip } from "../../../ui/controls/lists/KeyedStrip";
import { ShimmerBox } from "../../../ui/controls/ShimmerBox";
import { Flying } from "../../../ui/flying/Flying";
import { pages } from "../../../ui/pages/pages";
import { Tappable } from "../../../ui/touch/Tappable";
import { GalleryItem } from "./GalleryItem";
import styles from "./GallerySections.module.css";
import { type GalleryExample, type GallerySection, groupGalleryByModel } from "./groupGalleryByModel";
import type { ImageGallery } from "./ImageGallery";
import { loadWhenNear, whenNear } from "./whenNear";

/**
 * Rows with an index below this, so 0 and 1, create their cards at once.
 */
const firstRows = 2;

/** Hundreds of examples in titled rows. */
export function GallerySections({ gallery }: { gallery: ImageGallery }) {
  const text = useTexts();
  // The items can be read straight from the gallery below, since load sets them before it
  // notifies: the render that sees "loaded" sees them too.
  const state = useNotifier(gallery, ({ state }) => state);
  const config = useNotifier(services.appContentConfigManager.imageToolHomePageConfig);
  const [items, names, videoTitle] = [gallery.items, config?.imageToolStyleList, text("video")];
  // The memo keeps the same section objects between renders, on which the memo of
  // GallerySectionView relies. The fallback for missing names stands inside the callback, because
  // a new empty array among the dependencies would defeat it.
  const sections = useMemo(() => groupGalleryByModel(items, names ?? [], videoTitle), [items, names, videoTitle]);
  if (state === "loading") return <GalleryPlaceholder />;
  if (state === "failed") {
    return (
      <div className={styles.failure}>
        <FailureView onRetry={gallery.load} />
      </div>
    );
  }
  return sections.map((section, index) => (
    <GallerySectionView key={section.key} section={section} isFirst={index < firstRows} />
  ));
}

/**
 * Stands outside the component so that it stays the same function in every render. The keys it
 * returns begin with the item's index, so examples with equal or missing uids still differ.
 */
const keyOf = ({ key }: GalleryExample) => key;

interface GallerySectionViewProps {
  section: GallerySection;
  /** It is in sight as soon as the tab opens. */
  isFirst: boolean;
}

/** Is drawn again only when it has other examples, and has none until it is scrolled near. */
const GallerySectionView = memo(function GallerySectionView({ section, isFirst }: GallerySectionViewProps) {
  const { title, examples } = section;
  // isFirst counts only on mount. The flag never goes back to false, so a row keeps its cards once
  // it has them.
  const [isNear, setNear] = useState(isFirst);
  const box = useRef<HTMLElement>(null);
  // The section is rendered even without cards, so there is an element to watch by the time the
  // effect runs. The returned function ends the watch if the row goes away first; a row that is
  // already near starts none.
  useEffect(() => (isNear ? undefined : whenNear(box.current!, () => setNear(true))), [isNear]);
  return (
    <section ref={box} className={styles.section}>
      <h2 className={styles.title}>{title}</h2>
      <div className={styles.room}>
        {isNear && (
          <KeyedStrip items={examples} keyOf={keyOf} className={styles.row} ariaLabel={title}>
            {({ item }) => <GalleryItemCard item={item} />}
          </KeyedStrip>
        )}
      </div>
    </section>
  );
});

/**
 * The picture's address waits in data-address, and loadWhenNear copies it to src once the image is
 * close. An example without a picture keeps its card, and can still be opened.
 */
function GalleryItemCard({ item }: { item: GalleryItem }) {
  const text = useTexts();
  // The write is the counterpart of GalleryItem.read in the preview page. The uid and image have
  // to survive the trip, because flightOf builds the shared name from them on both sides.
  const open = () => pages.push("/image_gallery_preview", { payload: JSON.stringify(GalleryItem.write(item)) });
  return (
    <Tappable className={styles.card} ariaLabel={item.payload?.prompt || text("image")} onTap={open}>
      <Flying name={flightOf(item)} className={styles.picture}>
        {item.image && (
          // A plain one costs least where there are hundreds, and all else comes first.
          <img
            ref={loadWhenNear}
            data-address={mediaAddress(item.image)}
            width={126}
            height={168}
            fetchPriority="low"
            decoding="async"
            alt=""
          />
        )}
      </Flying>
      {item.video && <VideoBadge />}
    </Tappable>
  );
}

/** The name under which an example's picture flies. */
export const flightOf = ({ uid, image }: GalleryItem) => `example ${uid} ${image}`;

/**
 * Stands in for three rows of six cards while loading. The boxes have the 126 by 168 of the real
 * pictures, and the status role lets screen readers learn of the wait.
 */
function GalleryPlaceholder() {
  const text = useTexts();
  return (
    <div role="status" aria-label={text("commonLoading")}>
      {[1, 2, 3].map((section) => (
        <div key={section} className={styles.section}>
          <div className={styles.waitingTitle}>
            <ShimmerBox width={80} height={25} />
          </div>
          <div className={styles.waitingRow}>
            {[1, 2, 3, 4, 5, 6].map((card) => (
              <ShimmerBox key={card} width={126} height={168} radius={12} />
            ))}
          </div>
        </div>
      ))}
    </div>
  );
}
