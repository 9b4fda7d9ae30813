import type { Hour } from "./painting/readWords";
import type { StyleName } from "./painting/styles";

interface Look {
  readonly filter?: StyleName;
  /** The style needs this light. */
  readonly time?: Hour;
}

/** How the styles on the wire are painted. */
const looks: Readonly<Record<string, Look>> = {
  realistic: {},
  movie_style: { filter: "cinematic" },
  japanese_anime: { filter: "anime" },
  "3d_anime": { filter: "clay" },
  "3d_modeling": { filter: "clay" },
  pixel_art: { filter: "pixels" },
  comic: { filter: "comic" },
  cyberpunk: { filter: "neon", time: "night" },
  fantasy_art: { filter: "fantasy" },
  oil_painting: { filter: "oil" },
  watercolor_painting: { filter: "watercolour" },
  colored_pencil_drawing: { filter: "pencil" },
};

/** Each model has a hand of its own, which shows where no style is chosen. */
const hands: Readonly<Record<string, Look>> = {
  recraft3: { filter: "pencil" },
  dalle3: { filter: "fantasy" },
  sd3_5: { filter: "clay" },
};

export function lookOf(style = "", model = ""): Look {
  return looks[style] ?? hands[model] ?? {};
}
