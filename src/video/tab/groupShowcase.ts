import type { VideoShowcaseItem } from "../../data/records/config/VideoPageConfig";

export interface ShowcaseGroup {
  /** Empty for samples of no group. */
  readonly name: string;
  readonly items: readonly VideoShowcaseItem[];
}

/** The samples by their group, each where it first appears. */
export function groupShowcase(samples: readonly VideoShowcaseItem[]): readonly ShowcaseGroup[] {
  const groups = new Map<string, VideoShowcaseItem[]>();
  for (const sample of samples) {
    const { groupKey: name = "" } = sample;
    groups.set(name, [...(groups.get(name) ?? []), sample]);
  }
  return [...groups].map(([name, items]) => ({ name, items }));
}
