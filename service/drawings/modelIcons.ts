/*
 * Serves a picture for each model: a white icon on a square in the model's own colour. The address
 * names the model's key, which leads to an icon and a hue.
 */
import type { Calls } from "../Call";
import { readIcon } from "./readIcon";
import { sendDrawing } from "./sendDrawing";

/** The drawing and the colour of each model's picture. Their names all begin alike, so initials wouldn't tell them apart. */
const looks: Readonly<Record<string, readonly [drawing: string, hue: number]>> = {
  swift: ["zap", 28],
  pocket: ["smartphone", 330],
  gpt_4o: ["dumbbell", 5],
  sage: ["leaf", 150],
  scholar: ["graduation-cap", 215],
  judge: ["scale", 265],
};

export const modelIconAddress = (appOrigin: string, key: string) => `${appOrigin}/api/model_icons/${key}.svg`;

export const modelIconCalls: Calls = {
  "GET /model_icons/*": async ({ path, response }) => {
    // "/model_icons/sage.svg" is cut down to "sage". For an unknown key both values are undefined,
    // no icon is read, and sendDrawing gets undefined.
    const [drawing, hue] = looks[path.slice("/model_icons/".length, -".svg".length)] ?? [];
    sendDrawing(response, drawing && draw(await readIcon(drawing, "#fff"), hue!));
  },
};

/**
 * An icon 24 units wide grows to 52.8 at scale 2.2, and (96 - 52.8) / 2 = 21.6 puts it in the
 * middle. Scale and shift must change together.
 */
const draw = (icon: string, hue: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="hsl(${hue} 55% 45%)"/>
  <g transform="translate(21.6 21.6) scale(2.2)">${icon}</g>
</svg>`;
