import type { ServerResponse } from "node:http";

/** Sends an SVG, or says that there is none. */
export function sendDrawing(response: ServerResponse, drawing: string | undefined): void {
  response.writeHead(drawing ? 200 : 404, { "content-type": "image/svg+xml", "cache-control": "max-age=86400" });
  response.end(drawing);
}
