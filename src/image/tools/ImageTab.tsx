/*
 * Builds the tab for pictures from four blocks: banners, tool cards, templates and the example
 * gallery. Banners and templates come from useImageOffers and are undefined until they are there,
 * which their blocks show as shimmer; an empty list removes the block. The gallery is an object
 * that this component creates, hands to GallerySections and disposes of on unmount. The tool cards
 * need no request and are there from the first render.
 */
import { useEffect, useState } from "react";
import { services } from "../../foundation/services";
import { openGenerationHistory } from "../../generation/history/openGenerationHistory";
import offerCards from "../../generation/tools/OfferCards.module.css";
import { type ToolCard, ToolCards } from "../../generation/tools/ToolCards";
import { toolPictures } from "../../generation/tools/toolPictures";
import { useTexts } from "../../l10n/useTexts";
import { Carousel } from "../../ui/controls/Carousel";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { pages } from "../../ui/pages/pages";
import { BannerCard, bannerInterval } from "./BannerCard";
import { GallerySections } from "./gallery/GallerySections";
import { ImageGallery } from "./gallery/ImageGallery";
import styles from "./ImageTab.module.css";
import { ImageTemplateRow } from "./templates/ImageTemplateRow";
import { type ImageOffers, useImageOffers } from "./useImageOffers";

interface ImageTabProps {
  /** The web page by which the user came to the service, when it has just led them here. */
  entry: string | undefined;
  /**
   * Is only passed on to useImageOffers; the gallery and the model lists load on mount whatever it
   * says.
   */
  isOpen: boolean;
}

/** The web page about the first tool. */
const toolEntry = "image-tools/ai-image-generator-from-text";

/** What can be done with pictures: tools, templates for one's own photos, and examples that can be made one's own. */
export default function ImageTab({ entry, isOpen }: ImageTabProps) {
  const text = useTexts();
  // The initializer must stay a function: the constructor starts a request, so creating the
  // gallery directly in the render would send one each time. Held in state, it is the same object
  // for as long as the tab is mounted.
  const [gallery] = useState(() => new ImageGallery());
  const offers = useImageOffers(isOpen);
  // Runs once per mount, as the gallery never changes.
  useEffect(() => {
    const { imageModels, videoModels, realtimeStyles } = services.imageToolsProvider;
    // Nothing here waits for these lists or shows them; refreshing them now gives them a head
    // start before a tool is opened.
    for (const list of [imageModels, videoModels, realtimeStyles]) void list.refresh();
    // This component made the gallery, so it also has to let go of it.
    return () => gallery.dispose();
  }, [gallery]);
  return (
    <div className={styles.page}>
      <header className={styles.header}>
        <h1 className={styles.title}>{text("imageDrawing")}</h1>
        <SizedAssetIcon
          name="v5/line/time"
          ariaLabel={text("history")}
          iconSize={24}
          boxSize={44}
          onTap={() => openGenerationHistory("image")}
        />
      </header>
      <div className={styles.content}>
        <Banners banners={offers?.banners} />
        <ToolCards cards={toolCards(text, entry)} />
        <Templates templates={offers?.templates} />
        <GallerySections gallery={gallery} />
      </div>
    </div>
  );
}

/**
 * Is called in each render, so the titles follow the current texts. The tip appears only on the
 * first card, and only when the entry address contains toolEntry anywhere, so a host before it or
 * a query after it does no harm. Without an entry there is no tip.
 */
function toolCards(text: ReturnType<typeof useTexts>, entry: string | undefined): readonly ToolCard[] {
  return [
    {
      key: "image",
      title: text("generateImage"),
      picture: toolPictures.image,
      tip: entry?.includes(toolEntry) ? text("startWith", { name: text("imageGeneration") }) : undefined,
      open: () => pages.push("/ai_image"),
    },
    {
      key: "video",
      title: text("generateVideo"),
      picture: toolPictures.video,
      open: () => pages.push("/ai_video"),
    },
    {
      key: "realtime",
      title: text("realtimeGeneration"),
      picture: toolPictures.realtime,
      open: () => pages.push("/real_time_generate_image"),
    },
  ];
}

/**
 * Tells three cases apart: undefined is still waiting and gets the shimmer, an empty list gets
 * nothing, and a filled one gets the carousel.
 */
function Banners({ banners }: { banners: ImageOffers["banners"] | undefined }) {
  const text = useTexts();
  // Compares with 0 rather than testing for falsy, because undefined must go on to the shimmer
  // below. The hook stands above this return, since hooks have to run in the same order in every
  // render.
  if (banners?.length === 0) return null;
  return (
    <div className={styles.banners}>
      {banners ? (
        <Carousel ariaLabel={text("discover")} interval={bannerInterval}>
          {banners.map((banner, index) => (
            <BannerCard
              // biome-ignore lint/suspicious/noArrayIndexKey: they have no names, and only change all at once
              key={index}
              title={banner.title}
              button={banner.btnText}
              image={banner.image}
              imageDark={banner.imageDark}
              colors={banner}
              link={banner.link}
              linkType={banner.linkType}
            />
          ))}
        </Carousel>
      ) : (
        <div className={styles.waitingBanner}>
          <ShimmerBox height="100%" radius={16} />
        </div>
      )}
    </div>
  );
}

/**
 * Follows the same three cases as Banners: three shimmering squares while undefined, nothing at
 * all when empty, otherwise the row. The heading is there while waiting too, so it doesn't jump in
 * later.
 */
function Templates({ templates }: { templates: ImageOffers["templates"] | undefined }) {
  const text = useTexts();
  if (templates?.length === 0) return null;
  return (
    <section className={offerCards.section}>
      <h2 className={offerCards.heading}>{text("imageTemplates")}</h2>
      {templates ? (
        <ImageTemplateRow templates={templates} />
      ) : (
        <div className={styles.waitingTemplates}>
          {[1, 2, 3].map((card) => (
            <ShimmerBox key={card} width={160} height={160} radius={12} />
          ))}
        </div>
      )}
    </section>
  );
}
