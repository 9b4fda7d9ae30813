import type { OptionConfig } from "./options";

/** The shape of a picture. */
export interface ImageAspectRadio {
  /** As it is shown and sent: "16:9". */
  readonly name: string;
  /** Width divided by height. */
  readonly aspectRatio: number;
}

/** A single number is a ratio too. What can't be read counts as a square. */
export function parseAspectRatio(name: string): ImageAspectRadio {
  const [width = Number.NaN, height = 1, ...others] = name
    .split(":")
    .map((part) => (part.trim() ? Number(part) : Number.NaN));
  const aspectRatio = width / height;
  const isRatio = others.length === 0 && Number.isFinite(aspectRatio) && aspectRatio > 0;
  return { name, aspectRatio: isRatio ? aspectRatio : 1 };
}

export function ratioConfig(config: OptionConfig<string> | undefined): OptionConfig<ImageAspectRadio> | undefined {
  return config && { options: config.options.map(parseAspectRatio), value: parseAspectRatio(config.value) };
}
