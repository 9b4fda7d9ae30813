import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from "node:http";
import { answerOf } from "./ask";
import { askOutside, ForbiddenAddress } from "./askOutside";
import { cut, hasLeft, sendAnswer } from "./forward";
import { harmless, redirectAddress } from "./headers";
import type { Settings } from "./settings";

const wholeTime = 10 * 60_000;
const mostRedirects = 5;

const sent = ["accept", "if-modified-since", "if-none-match", "if-range", "range", "user-agent"];
const passedBack = ["accept-ranges", "cache-control", "content-length", "content-range", "etag", "last-modified"];

const pick = (headers: OutgoingHttpHeaders, names: string[]): OutgoingHttpHeaders =>
  Object.fromEntries(names.filter((name) => headers[name] !== undefined).map((name) => [name, headers[name]]));

/** Fetches a picture or another file of any host for the app, which could neither read nor keep it by itself. */
export async function sendMedia(
  request: IncomingMessage,
  response: ServerResponse,
  settings: Settings,
  address: URL,
  mayAsk: (to: URL) => Promise<boolean>,
): Promise<void> {
  const answer = await fetchFollowing(request, response, settings, address, mayAsk);
  // Packed, a small file could be a thousand times as large in the browser.
  const isPacked = !/^(identity)?$/i.test(answer.headers["content-encoding"] ?? "");
  if (isPacked || Number(answer.headers["content-length"]) > settings.mediaLimit) {
    answer.destroy();
    response.writeHead(413).end();
    return;
  }
  let size = 0;
  answer.on("data", (chunk: Buffer) => {
    size += chunk.length;
    if (size > settings.mediaLimit) cut(response);
  });
  sendAnswer(response, answer, {
    "cache-control": answer.statusCode! < 400 ? "private, max-age=86400" : "no-store",
    ...pick(answer.headers, passedBack),
    "content-type": safeType(answer.headers["content-type"]),
    ...harmless,
  });
}

async function fetchFollowing(
  request: IncomingMessage,
  response: ServerResponse,
  settings: Settings,
  start: URL,
  mayAsk: (to: URL) => Promise<boolean>,
): Promise<IncomingMessage> {
  let address = start;
  for (let redirects = 0; redirects <= mostRedirects; redirects++) {
    if (hasLeft(response)) throw new Error("Nobody waits for it");
    const asked = askOutside(settings, address, {
      method: request.method,
      headers: pick(request.headers, sent),
      wholeTime,
    });
    response.on("close", () => asked.destroy());
    asked.end();
    const answer = await answerOf(asked);
    const { location } = answer.headers;
    if (!location || ![301, 302, 303, 307, 308].includes(answer.statusCode!)) return answer;
    answer.destroy();
    address = redirectAddress(location, address);
    if (!(await mayAsk(address))) throw new ForbiddenAddress();
  }
  throw new Error("Too many redirects");
}

/** Whatever a browser might run or show as a page becomes a plain file. */
function safeType(type = ""): string {
  return /^(audio|font|image|video)\//.test(type) ? type : "application/octet-stream";
}
