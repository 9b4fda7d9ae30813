import { type RangeSliderConfig, snapToRange } from "../../generation/engine/options";
import { text } from "../../l10n/texts";

const bands = [
  [3, "creativityStrict"],
  [5, "creativityMinor"],
  [7, "creativityAdaptation"],
  [Number.POSITIVE_INFINITY, "creativityFree"],
] as const;

/** How freely the model follows the words, in words and as the number at which the slider stands. */
export function creativeRatioText(value: number, range: RangeSliderConfig): string {
  const [, name] = bands.find(([end]) => value < end)!;
  return text(name, { value: `(${Number(snapToRange(value, range).toFixed(1))})` });
}
