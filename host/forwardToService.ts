import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from "node:http";
import { type AskOptions, ask } from "./ask";
import { FairRoom, mostFiles } from "./FairRoom";
import { forward, forwardLastWord, sendAnswer } from "./forward";
import { callerAddress, harmless, headersWithout, originRules, requestHeaders } from "./headers";
import type { ServiceTarget } from "./serviceTarget";
import { markOf, newSessionIn, type SessionCookies, sessionOf } from "./sessions";
import type { Settings } from "./settings";
import { throughProxy } from "./throughProxy";

/** Nobody waits for the answer, so nothing else would end a request to a silent service. In ms. */
const lastWordTime = 30_000;
/** Its sender takes no room any more, but each such request is still an open file. */
const lastWords = new FairRoom(Math.min(200, mostFiles() * 0.03));

/** A request of the app to the service, with the session that it names and no other. */
export function forwardToService(
  request: IncomingMessage,
  response: ServerResponse,
  { to, path }: ServiceTarget,
  sessionCookies: SessionCookies,
  settings: Settings,
): void {
  const { cookie: cookies, "x-session": mark, "x-developer-proxy": proxy } = request.headers;
  const session = sessionOf(cookies, mark);
  const headers = requestHeaders(request, settings);
  if (session) headers.cookie = `session_id=${session}`;
  const through = () => (settings.debugBuild && proxy ? throughProxy(String(proxy), to) : {});
  const open = (options?: AskOptions) => ask(to, { method: request.method, path, headers, ...through(), ...options });
  if (request.method === "POST" && request.headers["x-last-word"]) {
    const asked = open({ wholeTime: lastWordTime });
    lastWords.enter(callerAddress(request, settings), asked);
    forwardLastWord(request, response, asked);
    return;
  }
  void forward(request, response, open, (answer) => {
    const headers: OutgoingHttpHeaders = {
      ...headersWithout(answer.headers, "set-cookie", "x-session", "x-host-error", ...originRules),
      ...harmless,
      "x-accel-buffering": "no", // else a proxy in front of the host may hold back a reply until it's whole
    };
    const newSession = newSessionIn(answer.headers["set-cookie"]);
    if (newSession) {
      headers["set-cookie"] = sessionCookies.add(newSession, cookies, mark);
      headers["x-session"] = markOf(newSession);
    }
    sendAnswer(response, answer, headers);
  });
}
