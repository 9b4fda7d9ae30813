import { createHash } from "node:crypto";
import type { IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { letGo } from "./bodies";

/** What browsers send to other origins without asking them before. */
const simple =
  /^(accept.*|cache-control|content-length|cookie|dnt|if-.*|origin|pragma|range|referer|save-data|sec-.*|user-agent|x-forwarded-for)$/;
const simpleType = /^(application\/x-www-form-urlencoded|multipart\/form-data|text\/plain)/i;
const simpleMethods = ["GET", "HEAD", "POST"];

class NotAllowed extends Error {}

/** Without a pattern for the spaces: a header that is full of them would hold up the host. */
const partsOf = (list: string) => new Set(list.split(",").map((part) => part.trim()));

export function checkAllowed(answer: IncomingMessage, origin: string, withCredentials: boolean): void {
  const { headers } = answer;
  const allowed = headers["access-control-allow-origin"];
  const isAllowed = withCredentials
    ? allowed === origin && headers["access-control-allow-credentials"] === "true"
    : allowed === "*" || allowed === origin;
  if (isAllowed) return;
  letGo(answer);
  throw new NotAllowed();
}

/** How long an origin's pages needn't ask again, by a digest of what they asked. Browsers remember it, too. */
const allowedUntil = new Map<string, number>();
const mostAllowed = 10_000;

/** Asks as browsers do before a page may send what no form could. */
export async function askBefore(
  url: URL,
  origin: string,
  method: string,
  sent: OutgoingHttpHeaders,
  withCredentials: boolean,
  ask: (method: string, headers: OutgoingHttpHeaders) => Promise<IncomingMessage>,
): Promise<void> {
  const isSimple = (name: string) => simple.test(name) || (name === "content-type" && simpleType.test(`${sent[name]}`));
  const names = Object.keys(sent).filter((name) => !isSimple(name));
  if (!names.length && simpleMethods.includes(method)) return;
  const question = createHash("sha256")
    .update([origin, url.href, method, withCredentials, ...names].join(" "))
    .digest("base64");
  if (allowedUntil.get(question)! > performance.now()) return;
  const answer = await ask("OPTIONS", {
    origin,
    "access-control-request-method": method,
    ...(names.length && { "access-control-request-headers": names.sort().join() }),
  });
  checkAllowed(answer, origin, withCredentials);
  letGo(answer);
  const allowed = (kind: string) => String(answer.headers[`access-control-allow-${kind}`] ?? "");
  const isOpen = (list: ReadonlySet<string>) => list.has("*") && !withCredentials;
  const [methods, headers] = [partsOf(allowed("methods")), partsOf(allowed("headers").toLowerCase())];
  const fits =
    answer.statusCode! < 300 &&
    (simpleMethods.includes(method) || methods.has(method) || isOpen(methods)) &&
    names.every((name) => headers.has(name) || (isOpen(headers) && name !== "authorization"));
  if (!fits) throw new NotAllowed();
  const age = Number(answer.headers["access-control-max-age"] ?? 5);
  allowedUntil.delete(question);
  allowedUntil.set(question, performance.now() + Math.min(age, 7200) * 1000);
  const [oldest] = allowedUntil.keys();
  if (allowedUntil.size > mostAllowed) allowedUntil.delete(oldest!);
}

const alwaysSeen =
  /^(cache-control|content-(encoding|language|length|range|type)|accept-ranges|date|expires|last-modified|pragma|timing-allow-origin|vary)$/;

/** The headers of another origin's answer that CORS lets a page's scripts see. */
export function seenWithCors(headers: OutgoingHttpHeaders, exposed = ""): OutgoingHttpHeaders {
  const names = partsOf(exposed.toLowerCase());
  const isSeen = (name: string) => alwaysSeen.test(name) || names.has(name) || names.has("*");
  return Object.fromEntries(Object.entries(headers).filter(([name]) => isSeen(name)));
}
