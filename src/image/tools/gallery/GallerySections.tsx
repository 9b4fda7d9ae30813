import { memo, useMemo } from "react";
import { mediaAddress } from "../../../foundation/requests/webAddresses";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { FailureView } from "../../../ui/controls/FailureView";
import { KeyedStrip } from "../../../ui/controls/lists/KeyedStrip";
import { ShimmerBox } from "../../../ui/controls/ShimmerBox";
import { Flying } from "../../../ui/flying/Flying";
import { pages } from "../../../ui/pages/pages";
import { Tappable } from "../../../ui/touch/Tappable";
import { VideoBadge } from "../../results/VideoBadge";
import { GalleryItem } from "./GalleryItem";
import styles from "./GallerySections.module.css";
import { type GalleryExample, type GallerySection, groupGalleryByModel } from "./groupGalleryByModel";
import type { ImageGallery } from "./ImageGallery";

/** Hundreds of examples in titled rows. */
export function GallerySections({ gallery }: { gallery: ImageGallery }) {
  const text = useTexts();
  const state = useNotifier(gallery, ({ state }) => state);
  const config = useNotifier(services.appContentConfigManager.imageToolHomePageConfig);
  const [items, names, videoTitle] = [gallery.items, config?.imageToolStyleList, text("video")];
  const sections = useMemo(() => groupGalleryByModel(items, names ?? [], videoTitle), [items, names, videoTitle]);
  if (state === "loading") return <GalleryPlaceholder />;
  if (state === "failed") {
    return (
      <div className={styles.failure}>
        <FailureView onRetry={gallery.load} />
      </div>
    );
  }
  return sections.map((section) => <GallerySectionView key={section.key} section={section} />);
}

const keyOf = ({ key }: GalleryExample) => key;

/** Is drawn again only when it has other examples. */
const GallerySectionView = memo(function GallerySectionView({ section }: { section: GallerySection }) {
  const { title, examples } = section;
  return (
    <section className={styles.section}>
      <h2 className={styles.title}>{title}</h2>
      <KeyedStrip items={examples} keyOf={keyOf} className={styles.row} ariaLabel={title}>
        {({ item }) => <GalleryItemCard item={item} />}
      </KeyedStrip>
    </section>
  );
});

function GalleryItemCard({ item }: { item: GalleryItem }) {
  const text = useTexts();
  const open = () => pages.push("/image_gallery_preview", { payload: JSON.stringify(GalleryItem.write(item)) });
  return (
    <Tappable className={styles.card} ariaLabel={item.payload?.prompt || text("image")} onTap={open}>
      <Flying name={flightOf(item)} className={styles.picture}>
        {item.image && (
          // A plain one costs least where there are hundreds, and all else comes first.
          <img
            src={mediaAddress(item.image)}
            width={126}
            height={168}
            loading="lazy"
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
