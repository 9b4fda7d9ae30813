/*
 * Serves line drawings, each by its key in the address that `sourceIconAddress` builds. The
 * handler cuts the key out of the path again and sets the lines found for it into an SVG frame.
 */
import type { Calls } from "../Call";
import { sendDrawing } from "./sendDrawing";

/** Lines on a field of 24. The app gives them their colour. */
const drawings: Readonly<Record<string, string>> = {
  web: "M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18M3 12h18M12 3c5 5 5 13 0 18M12 3c-5 5-5 13 0 18",
  news: "M4 5h13v14H6a2 2 0 0 1-2-2zM17 9h3v8a2 2 0 0 1-3 2M7 9h7M7 12.5h7M7 16h4",
  academic: "M2 9l10-5 10 5-10 5zM6 11.5V17c4 3 8 3 12 0v-5.5M22 9v6",
  developer: "M8 7l-5 5 5 5M16 7l5 5-5 5M14 4l-4 16",
  my_memo: "M5 3h14v12l-5 6H5zM14 21v-6h5M8 8h8M8 12h5",
};

export function sourceIconAddress(appOrigin: string, key: string): string {
  // The key goes in unencoded, so it has to fit into a path as it is, like the keys of `drawings`.
  return `${appOrigin}/api/source_icons/${key}.svg`;
}

export const sourceIconCalls: Calls = {
  "GET /source_icons/*": ({ path, response }) => {
    // A key without lines gets a blank drawing with status 200, not a 404.
    const lines = drawings[path.slice("/source_icons/".length, -".svg".length)] ?? "";
    sendDrawing(
      response,
      `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 24 24" fill="none" stroke="#000" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"><path d="${lines}"/></svg>`,
    );
  },
};
