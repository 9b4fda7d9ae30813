/** Draws the pictures of the styles that the app has built in: `npx tsx service/images/drawBuiltInStyles.ts`. */
import { mkdirSync, writeFileSync } from "node:fs";
import paint from "./paint.thread";

/** The names of the files, and the styles on the wire. */
const pictures = {
  "3d": "3d_modeling",
  "3d_animate": "3d_anime",
  anime: "japanese_anime",
  auto: "",
  cartoon: "comic",
  cinematic: "movie_style",
  colored_pencil: "colored_pencil_drawing",
  cyberpunk: "cyberpunk",
  imaginary: "fantasy_art",
  oil_paint: "oil_painting",
  pixel_art: "pixel_art",
  realistic: "realistic",
  water_paint: "watercolor_painting",
};

const folder = new URL("../../assets/media/imageStyles/", import.meta.url);
mkdirSync(folder, { recursive: true });
for (const [name, style] of Object.entries(pictures)) {
  const picture = paint({ words: "a cat by the lake, summer day", seed: 4, width: 200, height: 240, style });
  writeFileSync(new URL(`${name}.jpg`, folder), picture);
}
