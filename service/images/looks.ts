import type { Hour } from "./painting/readWords";
import type { StyleName } from "./painting/styles";

interface Look {
  /** One after the other. */
  readonly filters?: readonly StyleName[];
  /** The style needs this light. */
  readonly time?: Hour;
}

/** How the styles on the wire are painted. */
const looks: Readonly<Record<string, Look>> = {
  realistic: { filters: ["photo"] },
  movie_style: { filters: ["cinematic"] },
  japanese_anime: { filters: ["anime"] },
  "3d_anime": { filters: ["anime", "clay"] },
  "3d_modeling": { filters: ["clay"] },
  pixel_art: { filters: ["pixels"] },
  comic: { filters: ["comic"] },
  cyberpunk: { filters: ["neon"], time: "night" },
  fantasy_art: { filters: ["fantasy"] },
  oil_painting: { filters: ["oil"] },
  watercolor_painting: { filters: ["watercolour"] },
  colored_pencil_drawing: { filters: ["pencil"] },
};

/** Each model has a hand of its own, which shows where no style is chosen. */
const hands: Readonly<Record<string, Look>> = {
  recraft3: { filters: ["pencil"] },
  dalle3: { filters: ["fantasy"] },
  sd3_5: { filters: ["clay"] },
};

export function lookOf(style = "", model = ""): Look {
  return looks[style] ?? hands[model] ?? {};
}
