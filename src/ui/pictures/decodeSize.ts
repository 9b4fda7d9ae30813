import type { ImageSize } from "../../platform/EncodingRequest";

/** A side that is not given has no limit. */
export type DecodeBox = Partial<ImageSize>;

/** Shrinking by less than this costs more than it saves. */
const worthwhile = 0.7;

/**
 * The size in pixels at which a picture is kept for its box, or undefined when the file is good as it is. A picture
 * that fills its box needs both sides of it, any other one fits inside.
 */
export function decodeSize(file: ImageSize, box: DecodeBox, fills: boolean): ImageSize | undefined {
  const scales = [box.width, box.height].map((side, index) =>
    side === undefined ? undefined : side / (index ? file.height : file.width),
  );
  const limits = scales.filter((scale) => scale !== undefined);
  const scale = limits.length ? (fills ? Math.max(...limits) : Math.min(...limits)) : 1;
  if (scale > worthwhile) return undefined;
  return { width: Math.max(1, Math.round(file.width * scale)), height: Math.max(1, Math.round(file.height * scale)) };
}
