/*
 * Puts a spinner into ImagePlaceholder, whose children take the place of its icon.
 */
import { Spinner } from "../controls/Spinner";
import { ImagePlaceholder } from "./ImagePlaceholder";

export function SpinnerPlaceholder() {
  return (
    <ImagePlaceholder>
      <Spinner size={32} color="var(--colorMutedText)" />
    </ImagePlaceholder>
  );
}
