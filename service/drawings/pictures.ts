/*
 * Answers requests for the SVG pictures of bots, models and other things that go by a name. The
 * name travels percent-encoded in the address that `pictureAddress` builds, and the handler in
 * `pictureCalls` decodes it again. A name listed in `looks` becomes its icon on its colour. For
 * the others `drawInitials` derives letters and colour from the name, so that an unlisted name has
 * a picture too.
 */
import type { Calls } from "../Call";
import { readIcon } from "./readIcon";
import { sendDrawing } from "./sendDrawing";

/** The icon and the colour of the service's own models and bots, so that one can tell them apart at a glance. */
const looks: Readonly<Record<string, readonly [icon: string, hue: number]>> = {
  "Tessor Swift": ["zap", 28],
  "Tessor Pocket": ["smartphone", 330],
  "Tessor Strong": ["dumbbell", 5],
  "Tessor Sage": ["leaf", 150],
  "Tessor Scholar": ["graduation-cap", 215],
  "Tessor Judge": ["scale", 265],
  Genius: ["lightbulb", 170],
  "Quick Notes": ["notebook-pen", 235],
  "Plain Words": ["pen-line", 95],
  "Code Companion": ["code-xml", 205],
  "Language Partner": ["languages", 260],
  "Kitchen Friend": ["chef-hat", 40],
  "Trip Planner": ["plane", 190],
  "Idea Garden": ["flower-2", 330],
  Artist: ["palette", 15],
  "Homework Helper": ["book-open", 215],
  "Math Helper": ["calculator", 150],
  "Geometry Helper": ["ruler", 285],
  "Reading Diary": ["book-heart", 345],
  "Family Calendar": ["calendar-days", 5],
  "Haiku of the Day": ["feather", 180],
  "Plant Doctor": ["sprout", 130],
};

/** The address of a picture that stands for the name: its icon, or else its initials. */
export function pictureAddress(appOrigin: string, name: string): string {
  return `${appOrigin}/api/pictures/${encodeURIComponent(name)}.svg`;
}

/**
 * The hue depends on nothing but the name, so a name keeps its colour between runs. For "Al" it is
 * (65 + 108) * 47 % 360 = 211.
 */
export function drawInitials(name: string): string {
  const initials = name.split(/\s+/).map((word) => [...word][0]?.toUpperCase() ?? "");
  const hue = [...name].reduce((sum, letter) => sum + letter.codePointAt(0)! * 47, 0) % 360;
  // At most two words give their initials: "Haiku of the Day" would become "HO". A `<` or `&`
  // would be read as markup inside the text element.
  const letters = initials.slice(0, 2).join("").replace(/[<&]/g, "");
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="hsl(${hue} 55% 45%)"/>
  <text x="48" y="50" fill="#fff" font-family="system-ui, sans-serif" font-size="40" font-weight="600"
    text-anchor="middle" dominant-baseline="central">${letters}</text>
</svg>`;
}

async function drawLook([icon, hue]: readonly [icon: string, hue: number]): Promise<string> {
  // An icon of 24 grows to 52.8 at a scale of 2.2, and (96 - 52.8) / 2 = 21.6 centres it.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="hsl(${hue} 55% 45%)"/>
  <g transform="translate(21.6 21.6) scale(2.2)">${await readIcon(icon, "#fff")}</g>
</svg>`;
}

export const pictureCalls: Calls = {
  "GET /pictures/*": async ({ path, response }) => {
    const name = decodeURIComponent(path.slice("/pictures/".length, -".svg".length));
    // A name such as "constructor" must not find what `looks` inherits from Object.
    const look = Object.hasOwn(looks, name) ? looks[name] : undefined;
    sendDrawing(response, look ? await drawLook(look) : drawInitials(name));
  },
};
