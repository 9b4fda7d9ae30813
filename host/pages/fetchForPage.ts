import { NoAnswerInTime } from "../ask";
import { ForbiddenAddress } from "../askOutside";
import type { Settings } from "../settings";
import { answerFrom } from "./askSite";
import { bufferUpTo, unpacked } from "./bodies";
import { followRedirects } from "./followRedirects";
import { isTrusted } from "./serviceAddress";
import { callerHeader, pageHeaders } from "./siteHeaders";

/** What a page of the service has the app fetch, without anything that belongs to the user. */
export interface PageFetch {
  readonly url: string;
  readonly method?: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  /** Only from the service's own addresses, also after redirects. */
  readonly trusted?: boolean;
}

const wholeTime = 10_000;
const mostBytes = 10 * 2 ** 20;

/**
 * `status` is 0 when nobody answered. The service hears from which address `caller` asks. `hold` is told how much memory
 * the answer takes.
 */
export async function fetchForPage(
  settings: Settings,
  { url, method, headers = {}, body, trusted }: PageFetch,
  caller: string,
  hold: (size: number) => void,
) {
  const names = Object.entries(headers).map(([name, value]) => [name.toLowerCase(), String(value)]);
  const question = {
    method: method === "POST" ? "POST" : "GET",
    headers: { ...pageHeaders(Object.fromEntries(names)), [callerHeader]: caller },
    body: body === undefined ? undefined : Buffer.from(String(body)),
  };
  const signal = AbortSignal.timeout(wholeTime);
  try {
    const { answer } = await followRedirects(new URL(url), question, async (to, asked) => {
      if (trusted && !isTrusted(settings, to)) throw new ForbiddenAddress();
      return answerFrom(settings, to, { ...asked, isOwn: true, signal });
    });
    const { statusCode: status = 0, statusMessage: statusText = "", headers } = answer;
    const type = headers["content-type"] ?? "";
    // There will be a text of it, and a text of that.
    const content = await bufferUpTo(mostBytes, unpacked(answer), (size) => hold(3 * size));
    return { status, statusText, type, body: String(content) };
  } catch (error) {
    if (error instanceof ForbiddenAddress) throw error;
    const isLate = signal.aborted || error instanceof NoAnswerInTime;
    return {
      status: 0,
      statusText: isLate ? "The server didn't answer in time" : "The server can't be reached",
      type: "",
      body: "",
    };
  }
}
