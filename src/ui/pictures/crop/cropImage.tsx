import { readImageSize } from "../../../platform/imageCodec";
import { pages } from "../../pages/pages";
import { rise } from "../../pages/transitions";
import { withAddress } from "../withAddress";

/** Width to height. */
export type CropRatio = "original" | `${number}:${number}`;

export interface CropOptions {
  /** What the user cuts out here. */
  title: string;
  /** The frame is a circle while it is as wide as high, as for avatars. */
  round?: boolean;
  /** The user chooses among them; the first one is chosen already. With a single one there is nothing to choose. */
  ratios?: readonly CropRatio[];
}

/**
 * Lets the user cut out a part of a picture. Returns it as a JPEG file, or undefined when the user went back. Fails for
 * a file that is no picture.
 */
export async function cropImage(image: Blob, options: CropOptions): Promise<Blob | undefined> {
  const [{ CropView }, size] = await Promise.all([import("./CropView"), readImageSize(image)]);
  const picture = withAddress(image, size);
  const view = () => <CropView {...options} address={picture.address} originalRatio={picture.width / picture.height} />;
  return (await pages.openSheet(view, rise(250, 200))) as Blob | undefined;
}
