import { NetworkImageView } from "../../../../ui/pictures/NetworkImageView";
import type { AnswerStepProps } from "./AnswerStep";
import { StepLine } from "./StepLine";
import { StepPictures } from "./StepPictures";

/** A step with words and an icon of the service's own, and the pictures that it has found. */
export function WrittenStep({ step: { icon, text = "", metadata } }: AnswerStepProps) {
  if (!icon?.url) return null;
  const drawn = <NetworkImageView url={icon.url} width={16} height={16} />;
  const pictures = metadata?.metaImageInfos?.filter(({ url }) => url) ?? [];
  if (pictures.length) return <StepPictures icon={drawn} text={text} pictures={pictures} />;
  return <StepLine icon={drawn} text={text} />;
}
