/*
 * Paints one gallery example and returns its bytes. The scene and the style's filters are separate
 * steps, so a scene kept in `painted` serves further styles.
 */
import jpeg from "jpeg-js";
import { lookOf } from "../images/looks";
import type { Picture } from "../images/painting/Picture";
import { sceneOf } from "../images/painting/paintScene";
import { readWords } from "../images/painting/readWords";
import { styles } from "../images/painting/styles";
import type { DrawnExample } from "./examples";

const [width, height] = [375, 500];
const painted = new Map<string, Picture>();

/** An example as JPEG. Its scene is painted once for all styles. */
export default function paintExample({ words, seed, style }: DrawnExample): Uint8Array {
  const { time, filters = [] } = lookOf(style);
  const scenery = { ...readWords(words), ...(time && { time }) };
  // The seed isn't part of the name, so the same words must come with the same seed. The time is,
  // since a style may set its own.
  const name = `${words} ${scenery.time}`;
  const scene = painted.get(name) ?? sceneOf(scenery, seed, width, height)();
  painted.set(name, scene);
  return jpeg.encode(
    filters.reduce((shown, filter) => styles[filter](shown), scene),
    82,
  ).data;
}
