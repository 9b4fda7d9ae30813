import type { IncomingMessage } from "node:http";
import { hostOf } from "./headers";

/** What the browser would run as a program of the app. What comes from outside is data and never becomes one. */
const programs = new Set(["audioworklet", "script", "serviceworker", "sharedworker", "worker"]);

/** Whether a page of the app itself sent the request. Pages can set neither `origin` nor the `sec-` headers. */
export function isOwnRequest(request: IncomingMessage, appOrigin: string): boolean {
  const { headers } = request;
  if (programs.has(String(headers["sec-fetch-dest"]))) return false;
  if (headers.origin !== undefined) return headers.origin === appOrigin;
  // Under another name that leads to this machine, a page's own requests are "same-origin", too.
  return headers["sec-fetch-site"] === "same-origin" && hostOf(request) === new URL(appOrigin).host;
}
