import type { Calls } from "../Call";
import { sendDrawing } from "./sendDrawing";

/** The address of a round picture with the name's initials. */
export function pictureAddress(appOrigin: string, name: string): string {
  return `${appOrigin}/api/pictures/${encodeURIComponent(name)}.svg`;
}

export function drawInitials(name: string): string {
  const initials = name.split(/\s+/).map((word) => [...word][0]?.toUpperCase() ?? "");
  const hue = [...name].reduce((sum, letter) => sum + letter.codePointAt(0)! * 47, 0) % 360;
  const letters = initials.slice(0, 2).join("").replace(/[<&]/g, "");
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="hsl(${hue} 55% 45%)"/>
  <text x="48" y="50" fill="#fff" font-family="system-ui, sans-serif" font-size="40" font-weight="600"
    text-anchor="middle" dominant-baseline="central">${letters}</text>
</svg>`;
}

export const pictureCalls: Calls = {
  "GET /pictures/*": ({ path, response }) => {
    const name = decodeURIComponent(path.slice("/pictures/".length, -".svg".length));
    sendDrawing(response, drawInitials(name));
  },
};
