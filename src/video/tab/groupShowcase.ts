import type { VideoShowcaseItem } from "../../data/records/config/VideoPageConfig";

export interface ShowcaseGroup {
  /** Empty for samples without a group. */
  readonly name: string;
  readonly items: readonly VideoShowcaseItem[];
}

/** Puts samples of the same group together. The groups stand in the order in which they first appear. */
export function groupShowcase(samples: readonly VideoShowcaseItem[]): readonly ShowcaseGroup[] {
  const groups = new Map<string, VideoShowcaseItem[]>();
  for (const sample of samples) {
    const { groupKey: name = "" } = sample;
    groups.set(name, [...(groups.get(name) ?? []), sample]);
  }
  return [...groups].map(([name, items]) => ({ name, items }));
}
