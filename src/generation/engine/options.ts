import { deepEquals } from "../../foundation/deepEquals";

/** What can be chosen, and what is chosen at first. */
export interface OptionConfig<T> {
  readonly options: readonly T[];
  readonly value: T;
}

/** A number that can be chosen. */
export interface RangeSliderConfig {
  readonly min: number;
  readonly max: number;
  readonly interval: number;
  readonly value: number;
}

/**
 * The wanted value where it is on offer, else the one that is chosen at first. Nothing where there is nothing to choose.
 */
export function fitOption<T>(
  wanted: T | undefined,
  config: OptionConfig<T> | undefined,
  isSame: (one: T, other: T) => boolean = deepEquals,
): T | undefined {
  const isOffered = wanted !== undefined && config?.options.some((option) => isSame(option, wanted));
  return isOffered ? wanted : config?.value;
}

export function withinRange(wanted: number | undefined, { min, max, value }: RangeSliderConfig): number {
  return Math.min(Math.max(wanted ?? value, min), max);
}

/** The value that the slider can stand at. In the middle between two it is the upper one. */
export function snapToRange(wanted: number | undefined, config: RangeSliderConfig): number {
  const { min, interval } = config;
  const value = withinRange(wanted, config);
  const rest = (value - min) % interval;
  if (rest === 0) return value;
  const lower = value - rest;
  return interval - rest > rest ? lower : lower + interval;
}
