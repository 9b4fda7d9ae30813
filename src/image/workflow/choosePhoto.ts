import { photoTypeOf } from "../../data/uploads/photoTypeOf";
import { checkPicture, pickPhotoAttachment } from "../../generation/photos/pickPhotoAttachment";

/** In bytes. */
const sizeLimit = 10 * 2 ** 20;

/** As `pickPhotoAttachment`, for templates, which take fewer kinds of photos. */
export const choosePhoto = () =>
  pickPhotoAttachment(async (photo) => {
    const type = await photoTypeOf(photo);
    const isKnown = type === "image/jpeg" || type === "image/png";
    const isTaken = isKnown && photo.size <= sizeLimit && !(await checkPicture(photo));
    return isTaken ? undefined : "supportedImageFormats";
  });
