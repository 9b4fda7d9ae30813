import { type RangeSliderConfig, snapToRange } from "../../generation/engine/options";
import { text } from "../../l10n/texts";

const bands = [
  [3, "creativityStrict"],
  [5, "creativityMinor"],
  [7, "creativityAdaptation"],
  [Number.POSITIVE_INFINITY, "creativityFree"],
] as const;

/** Says how freely the model follows the prompt, together with the slider's number. */
export function creativeRatioText(value: number, range: RangeSliderConfig): string {
  const [, name] = bands.find(([end]) => value < end)!;
  return text(name, { value: `(${Number(snapToRange(value, range).toFixed(1))})` });
}
