import type { PageFetch, PageFetchAnswer } from "../../src/ui/web/frameMessages";
import { NoAnswerInTime } from "../ask";
import { ForbiddenAddress } from "../askOutside";
import type { Settings } from "../settings";
import { answerFrom } from "./askSite";
import { bufferUpTo, unpacked } from "./bodies";
import { followRedirects } from "./followRedirects";
import { isTrusted } from "./serviceAddress";
import { callerHeader, pageHeaders } from "./siteHeaders";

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
): Promise<PageFetchAnswer> {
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
    // The bytes become a text, and that becomes JSON.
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
