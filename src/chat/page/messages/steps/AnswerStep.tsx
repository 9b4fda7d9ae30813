import type { ReactNode } from "react";
import type { AgentStatusItem } from "../../../../data/records/AgentStatusItem";
import { AgentStatusType } from "../../../../foundation/enumerations";
import { useTexts } from "../../../../l10n/useTexts";
import { NetworkImageView } from "../../../../ui/pictures/NetworkImageView";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import styles from "./AnswerStep.module.css";
import { PictureTile } from "./PictureTile";
import { StepIcon } from "./StepIcon";
import { StepLine } from "./StepLine";
import { StepPictures } from "./StepPictures";
import { stepLooks } from "./stepLooks";
import { ThinkingTime } from "./ThinkingTime";

interface AnswerStepProps {
  row: MessageItemViewModel;
  step: AgentStatusItem;
  /** Belongs to the step and stands below it. */
  children?: ReactNode;
}

export function AnswerStep({ row, step, children }: AnswerStepProps) {
  const text = useTexts();
  const { type, icon, metadata } = step;
  if (type === AgentStatusType.thinking) return <ThinkingTime row={row} step={step} />;
  if (type === AgentStatusType.textStatus) {
    if (!icon?.url) return null;
    const drawn = <NetworkImageView url={icon.url} width={16} height={16} />;
    const pictures = metadata?.metaImageInfos?.filter(({ url }) => url) ?? [];
    if (pictures.length) return <StepPictures icon={drawn} text={step.text ?? ""} pictures={pictures} />;
    return <StepLine icon={drawn} text={step.text ?? ""} />;
  }
  const look = stepLooks[type];
  if (!look) return null;
  const result = type === AgentStatusType.drawImgResult && metadata?.imageUrl;
  return (
    <div className={styles.step}>
      <StepLine icon={<StepIcon look={look} />} text={look.text ? text(look.text) : (step.text ?? "")} />
      {result && <PictureTile url={result} thumbnail={metadata?.thumbnailImageUrl} />}
      {children}
    </div>
  );
}
