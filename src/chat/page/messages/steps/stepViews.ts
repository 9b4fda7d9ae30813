import type { ComponentType } from "react";
import type { AgentStatusItem } from "../../../../data/records/AgentStatusItem";
import { AgentStatusType } from "../../../../foundation/enumerations";
import { MindMapCard } from "../../../artifacts/MindMapCard";
import { AnswerStep, type AnswerStepProps } from "./AnswerStep";
import { DrawnPicture } from "./DrawnPicture";
import { MemorySuggestionStep } from "./MemorySuggestionStep";
import { ThinkingTime } from "./ThinkingTime";
import { WrittenStep } from "./WrittenStep";

/** How a step of an answer shows, by its type. One that isn't here is a line, if `stepLooks` has it. */
const stepViews: Readonly<Partial<Record<AgentStatusType, ComponentType<AnswerStepProps>>>> = {
  [AgentStatusType.drawImgResult]: DrawnPicture,
  [AgentStatusType.mindMap]: MindMapCard,
  [AgentStatusType.textStatus]: WrittenStep,
  [AgentStatusType.thinking]: ThinkingTime,
  [AgentStatusType.updateMemory]: MemorySuggestionStep,
};

export function stepViewOf({ type }: AgentStatusItem): ComponentType<AnswerStepProps> {
  return stepViews[type] ?? AnswerStep;
}
