import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { frontPicture, type GenerationRecord, resultPictures } from "../../generation/engine/GenerationRecord";
import { GeneratedImageGallery } from "../../generation/results/GeneratedImageGallery";
import { ImageCompareView } from "./ImageCompareView";

interface ResultPicturesProps {
  record: GenerationRecord;
  /** What it was made from. */
  photo?: FileAttachmentEntity | undefined;
  aspectRatio?: number | undefined;
  firstPage?: number | undefined;
  /** Hears which picture is in front. */
  onTurn?: (page: number) => void;
}

/** What a run has made: a single picture from a photo is compared with that, all others can be turned. */
export function ResultPictures({ record, photo, aspectRatio, firstPage, onTurn }: ResultPicturesProps) {
  const pictures = resultPictures(record);
  const [first, second] = pictures;
  if (photo?.filepath && first && !second) {
    return (
      <ImageCompareView
        source={photo.filepath}
        result={first.url}
        thumbnail={first.thumbnail}
        aspectRatio={aspectRatio}
      />
    );
  }
  return (
    <GeneratedImageGallery
      pictures={pictures}
      aspectRatio={aspectRatio}
      firstPage={firstPage ?? frontPicture(record)}
      onTurn={onTurn}
    />
  );
}
