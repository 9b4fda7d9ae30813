import type { ImageToolHomePageConfig } from "../../../data/records/config/ImageToolHomePageConfig";
import { ImageToolsTextToImageCmdModelType } from "../../../generation/engine/imageToolsRequests";
import type { GalleryItem } from "./GalleryItem";

export interface GalleryExample {
  readonly key: string;
  readonly item: GalleryItem;
}

export interface GallerySection {
  readonly key: string;
  readonly title: string;
  readonly examples: readonly GalleryExample[];
}

type Styles = NonNullable<ImageToolHomePageConfig["imageToolStyleList"]>;

/** Rows in the order in which the service names them first: the films, what one model is known for, and each style. */
export function groupGalleryByModel(
  items: readonly GalleryItem[],
  styles: Styles,
  videoTitle: string,
): readonly GallerySection[] {
  const titles = new Map(styles.toReversed().map(({ key, name }) => [key, name])); // of two names the first one counts
  const sections = new Map<string, { key: string; title: string; examples: GalleryExample[] }>();
  for (const [index, item] of items.entries()) {
    const { modelType, imageStyle = "" } = item.payload ?? {};
    const [key, title] = item.video
      ? ["video", videoTitle]
      : modelType === ImageToolsTextToImageCmdModelType.recraft3
        ? ["recraft3", "Recraft"]
        : [`style ${imageStyle}`, imageStyle && titles.get(imageStyle)];
    if (title === undefined || title === "") continue; // the row would have no name
    const section = sections.get(key) ?? { key, title, examples: [] };
    section.examples.push({ key: `${index} ${item.uid}`, item });
    sections.set(key, section);
  }
  return [...sections.values()];
}
