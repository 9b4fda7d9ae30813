import type { Calls } from "../Call";
import { drawInitials } from "./pictures";
import { sendDrawing } from "./sendDrawing";

export const siteIconCalls: Calls = {
  /** The first favourites' icons on the web host. */
  "GET /assets/mobile/*": ({ path, response }) => {
    sendDrawing(response, drawInitials(path.slice("/assets/mobile/".length, -".png".length)));
  },
  /** The icons of websites, which really come from another server. */
  "GET /s2/favicons": ({ query, response }) => {
    const name = (query.get("domain") ?? "").replace(/\.\w+$/, "");
    sendDrawing(response, drawInitials(name));
  },
};
