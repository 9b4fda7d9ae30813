import { optional, type RecordOf, record, text } from "../../../foundation/record";

/** What a workflow begins with. */
export const WorkflowParam = record("WorkflowParam", {
  originUrl: text,
  prompt: text,
  /** Names the `WorkflowConfig`. */
  template: text,
});

/** A picture, video or workflow that a tap starts. */
export const GenerationCreateInfo = record("GenerationCreateInfo", {
  modelType: optional(text),
  /** "text_to_image", "text_to_video", "image_to_video" or "workflow". Any other text starts nothing. */
  taskType: text,
  workflowParam: optional(WorkflowParam),
});
export type GenerationCreateInfo = RecordOf<typeof GenerationCreateInfo>;
