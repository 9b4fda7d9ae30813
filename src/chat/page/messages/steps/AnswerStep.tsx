/*
 * Renders a step as an icon and a line, with its children below. The look for the step's type
 * decides whether it shows: without one the children vanish too.
 */
import type { ReactNode } from "react";
import type { AgentStatusItem } from "../../../../data/records/AgentStatusItem";
import { useTexts } from "../../../../l10n/useTexts";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import styles from "./AnswerStep.module.css";
import { StepIcon } from "./StepIcon";
import { StepLine } from "./StepLine";
import { stepLooks } from "./stepLooks";

export interface AnswerStepProps {
  row: MessageItemViewModel;
  step: AgentStatusItem;
  /** Belongs to the step and stands below it. */
  children?: ReactNode;
}

/** A step that is one line. */
export function AnswerStep({ step: { type, text: written = "" }, children }: AnswerStepProps) {
  // The look's own text wins over the written one: `read_img` shows "imageReader", while
  // `web_search` shows what the step carries.
  const text = useTexts();
  const look = stepLooks[type];
  if (!look) return null;
  return (
    <div className={styles.step}>
      <StepLine icon={<StepIcon look={look} />} text={look.text ? text(look.text) : written} />
      {children}
    </div>
  );
}
