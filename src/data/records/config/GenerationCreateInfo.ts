import { openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";
import { ImageModelCapabilityEnum, WorkflowTemplateEnum } from "./generationOptions";

/** What a workflow begins with. */
export const WorkflowParam = record("WorkflowParam", {
  originUrl: text,
  prompt: text,
  /** Names the `WorkflowConfig`. */
  template: openEnum(WorkflowTemplateEnum),
});

/** A picture, video or workflow that a tap starts. */
export const GenerationCreateInfo = record("GenerationCreateInfo", {
  modelType: optional(text),
  /** Or "workflow". Any other text starts nothing. */
  taskType: openEnum(ImageModelCapabilityEnum),
  workflowParam: optional(WorkflowParam),
});
export type GenerationCreateInfo = RecordOf<typeof GenerationCreateInfo>;
