import type { IncomingHttpHeaders } from "node:http";

/** What comes from outside is data, and never becomes a program of the app. */
const programs = new Set(["audioworklet", "script", "serviceworker", "sharedworker", "worker"]);

/** Whether a page of the app itself sent the request. Pages can set neither `origin` nor the `sec-` headers. */
export function isOwnRequest(headers: IncomingHttpHeaders, appOrigin: string): boolean {
  if (programs.has(String(headers["sec-fetch-dest"]))) return false;
  if (headers.origin !== undefined) return headers.origin === appOrigin;
  return headers["sec-fetch-site"] === "same-origin";
}
