/*
 * Describes an image workflow as a record codec and derives its TypeScript type from the same
 * definition. The small records declared first are the shapes of single inputs, and the exported
 * record nests them under `argsOption`, where each input may be absent.
 */
import { flag, integer, list, openEnum, optional, type RecordOf, record, text } from "../../../foundation/record";
import { ImageRangeConfig, StyleOption } from "./choices";
import { WorkflowTemplateEnum } from "./generationOptions";

/**
 * Serves both picture inputs, the original and the extra one.
 */
const WorkflowImageInputConfig = record("WorkflowImageInputConfig", {
  name: text,
  rangeConfig: optional(ImageRangeConfig),
  required: optional(flag),
});

/**
 * `required` has to be present here, while the picture inputs may leave it out.
 */
const WorkflowFieldConfig = record("WorkflowFieldConfig", { name: text, required: flag });

/**
 * Used for the entries of `options` and for the chosen `value`. Either part may be absent, so a
 * reader has to cope with a choice that has only a label.
 */
const AspectRatioChoice = record("AspectRatioChoice", { label: optional(text), value: optional(text) });

/** A recipe that makes a picture out of another one. What is absent among its inputs doesn't belong to it. */
export const WorkflowConfig = record("WorkflowConfig", {
  argsOption: record("WorkflowArgsOption", {
    extraImageUrlConfig: optional(WorkflowImageInputConfig),
    originUrlConfig: optional(WorkflowImageInputConfig),
    promptConfig: optional(WorkflowFieldConfig),
    styleConfig: optional(
      record("WorkflowStyleConfig", {
        name: text,
        options: list(StyleOption),
        required: optional(flag),
        value: StyleOption,
      }),
    ),
    templateAspectRatioConfig: optional(
      record("WorkflowAspectRatioConfig", {
        customRange: optional(
          record("CustomSizeRange", { height: optional(list(integer)), width: optional(list(integer)) }),
        ),
        name: text,
        options: optional(list(AspectRatioChoice)),
        required: optional(flag),
        supportCustom: optional(flag),
        value: optional(AspectRatioChoice),
      }),
    ),
    upscaleConfig: optional(WorkflowFieldConfig),
  }),
  name: text,
  /** Names the workflow. */
  template: openEnum(WorkflowTemplateEnum),
  thumbUrl: text,
});
/**
 * Shares its name with the codec, which works because TypeScript keeps types and values apart. A
 * field changed in the record changes the type too.
 */
export type WorkflowConfig = RecordOf<typeof WorkflowConfig>;
