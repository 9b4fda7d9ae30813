import type { IncomingMessage, ServerResponse } from "node:http";
import { ask } from "./ask";
import { ForbiddenAddress, serviceBehind } from "./askOutside";
import { forward, sendAnswer } from "./forward";
import { harmless } from "./headers";
import type { Settings } from "./settings";

const silenceTime = 120_000;
const wholeTime = 6 * 60 * 60_000;

/**
 * Sends a file to an upload address that the service signed before. That address is all the proof there is, so it must
 * be of the service or of a storage that the settings name. People who can't sign in can hand over the log, too.
 */
export function sendUpload(request: IncomingMessage, response: ServerResponse, settings: Settings, address: URL): void {
  const { "content-length": length, "content-type": type = "application/octet-stream" } = request.headers;
  if (!(Number(length) <= settings.uploadLimit)) {
    response.writeHead(length ? 413 : 411).end();
    return;
  }
  const headers = { "content-length": length, "content-type": type };
  const open = () => {
    const isStorage = settings.storageOrigins.includes(address.origin);
    const target = isStorage
      ? { to: address, path: address.pathname + address.search }
      : serviceBehind(settings, address);
    if (!target) throw new ForbiddenAddress();
    return ask(target.to, { method: "PUT", path: target.path, headers, timeout: silenceTime, wholeTime });
  };
  void forward(request, response, open, (answer) =>
    sendAnswer(response, answer, { "content-type": "text/plain", ...harmless }),
  );
}
