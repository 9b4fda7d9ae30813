import type { Calls } from "../Call";
import { drawInitials } from "./pictures";
import { sendDrawing } from "./sendDrawing";

/** Another server's in truth: the icons of websites. */
export const siteIconCalls: Calls = {
  "GET /s2/favicons": ({ query, response }) => {
    const name = (query.get("domain") ?? "").replace(/\.\w+$/, "");
    sendDrawing(response, drawInitials(name));
  },
};
