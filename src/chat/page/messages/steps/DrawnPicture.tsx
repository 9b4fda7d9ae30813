import { AnswerStep, type AnswerStepProps } from "./AnswerStep";
import { PictureTile } from "./PictureTile";

/** A picture that the service has made for the answer. */
export function DrawnPicture(props: AnswerStepProps) {
  const { imageUrl, thumbnailImageUrl } = props.step.metadata ?? {};
  return <AnswerStep {...props}>{imageUrl && <PictureTile url={imageUrl} thumbnail={thumbnailImageUrl} />}</AnswerStep>;
}
