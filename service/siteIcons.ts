import type { Calls } from "./Call";
import { drawInitials } from "./pictures";

/** Another server's in truth: the icons of websites. */
export const siteIconCalls: Calls = {
  "GET /s2/favicons": ({ query, response }) => {
    const name = (query.get("domain") ?? "").replace(/\.\w+$/, "");
    response.writeHead(200, { "content-type": "image/svg+xml", "cache-control": "max-age=86400" });
    response.end(drawInitials(name));
  },
};
