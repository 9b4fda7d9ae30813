import type { IncomingMessage, ServerResponse } from "node:http";
import { askOutside } from "./askOutside";
import { forward, sendAnswer } from "./forward";
import { harmless } from "./headers";
import type { Settings } from "./settings";

const wholeTime = 6 * 60 * 60_000;

/** Sends a file to an upload address that the service signed before. */
export function sendUpload(request: IncomingMessage, response: ServerResponse, settings: Settings, address: URL): void {
  const { "content-length": length, "content-type": type = "application/octet-stream" } = request.headers;
  if (!(Number(length) <= settings.uploadLimit)) {
    response.writeHead(length ? 413 : 411).end();
    return;
  }
  const headers = { "content-length": length, "content-type": type };
  const open = () => askOutside(settings, address, { method: "PUT", headers, wholeTime });
  forward(request, response, open, (answer) =>
    sendAnswer(response, answer, { "content-type": "text/plain", ...harmless }),
  );
}
