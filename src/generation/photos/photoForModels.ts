import { photoTypeOf } from "../../data/uploads/photoTypeOf";
import { compressImageToTargetSize } from "../../foundation/pictures/imageCompression";
import { decodePhoto } from "../../platform/decodePhoto";
import { cutRect } from "../../ui/pictures/crop/cutRect";

/** A photo as it goes to the service: small enough, and a JPEG or PNG file, the kinds that every model reads. */
export async function photoForModels(photo: File): Promise<Blob> {
  const type = await photoTypeOf(photo);
  if (type === undefined || type === "image/jpeg" || type === "image/png") return compressImageToTargetSize(photo);
  const picture = await decodePhoto(photo);
  const jpeg = await cutRect(picture, { left: 0, top: 0, right: picture.width, bottom: picture.height });
  picture.close();
  return jpeg;
}
