/*
 * Shows one gallery example in large, read from the JSON in the page's address, and offers to make
 * the same. The payload is parsed into an item; if that fails, the page closes itself. The picture
 * flies here from its card, because both use the name from flightOf. For making the same, the
 * example's parameters are written into the address of the picture or film tool, which is followed
 * once this page has been told to close.
 */
import { type CSSProperties, useEffect, useMemo, useState } from "react";
import { JumpTypeEnum } from "../../../foundation/enumerations";
import { logWarning } from "../../../foundation/log/logger";
import { mediaAddress } from "../../../foundation/requests/webAddresses";
import { ImageToolsParams } from "../../../generation/engine/ImageToolsParams";
import { GalleryPreviewFrame } from "../../../generation/tools/GalleryPreviewFrame";
import styles from "../../../generation/tools/GalleryPreviewFrame.module.css";
import { follow, type Target } from "../../../generation/tools/Target";
import { useTexts } from "../../../l10n/useTexts";
import { Flying } from "../../../ui/flying/Flying";
import type { ParametersOf } from "../../../ui/pages/routes";
import { usePage } from "../../../ui/pages/usePage";
import { SilentVideo } from "../../../ui/video/SilentVideo";
import { GalleryItem } from "./GalleryItem";
import { flightOf } from "./GallerySections";

/** One example in large. An address that names none leads to the page below. */
export default function GalleryPreviewPage({ payload }: ParametersOf<"/image_gallery_preview">) {
  const page = usePage();
  // Parsing gives a new object each time, so without the memo the effect below would run after
  // every render.
  const item = useMemo(() => readItem(payload), [payload]);
  // Closing is a side effect and has to wait until after the render, which meanwhile draws
  // nothing.
  useEffect(() => {
    if (!item) page.close();
  }, [item, page]);
  return item && <Example item={item} />;
}

/**
 * Both malformed JSON and a value that the record refuses by throwing end as undefined, so the
 * caller has one case to handle.
 */
function readItem(payload: string): GalleryItem | undefined {
  try {
    return GalleryItem.read(JSON.parse(payload));
  } catch (error) {
    logWarning("GalleryPreviewPage", "the example can't be read", error);
    return undefined;
  }
}

function Example({ item }: { item: GalleryItem }) {
  const text = useTexts();
  const page = usePage();
  const target = creationOf(item);
  const [pictureRatio, setPictureRatio] = useState(3 / 4); // that of the cards
  // The default applies while no film has reported its shape. A picture of 900 by 1200 gives 0.75;
  // once a film reports 16 / 9, that wins, even if the picture is measured again later.
  const [ratio = pictureRatio, setFilmRatio] = useState<number>();
  const measure = (picture: HTMLImageElement | null) => {
    // The height is 0 until the picture has loaded, and the ref passes null on detaching; both are
    // skipped, which also avoids dividing by 0. As an inline ref this runs after every render, but
    // setting the same ratio again doesn't cause an endless loop.
    if (picture?.naturalHeight) setPictureRatio(picture.naturalWidth / picture.naturalHeight);
  };
  const makeSame = () => {
    // This page goes first, so that it isn't left lying beneath the tool.
    page.close();
    follow(target);
  };
  return (
    <GalleryPreviewFrame label={item.payload?.prompt || text("image")} onMakeSame={target && makeSame}>
      <Flying name={flightOf(item)} className={styles.media} style={{ "--ratio": ratio } as CSSProperties}>
        <img
          ref={measure} // the card has loaded it already
          src={item.image && mediaAddress(item.image)}
          alt=""
          onLoad={({ currentTarget }) => measure(currentTarget)}
        />
        {item.video && (
          <div className={styles.film}>
            <SilentVideo url={item.video} fit="contain" onShape={setFilmRatio} />
          </div>
        )}
      </Flying>
    </GalleryPreviewFrame>
  );
}

/** The page that can make the same, filled with how this was made. */
function creationOf({ payload, video }: GalleryItem): Target | undefined {
  // Without parameters there is nothing to fill in, and the frame gets no onMakeSame.
  if (!payload) return undefined;
  // URLSearchParams escapes the JSON, so a prompt such as "cats & dogs" can't break the query
  // apart at its ampersand.
  const query = new URLSearchParams({ payload: JSON.stringify(ImageToolsParams.write(payload)) });
  return { link: `${video ? "/ai_video" : "/ai_image"}?${query}`, type: JumpTypeEnum.inApp };
}
