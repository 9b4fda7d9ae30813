import { logWarning } from "../log/logger";
import { RequestError } from "../requests/RequestError";

/** What the browsers say when a connection is lost. The report client puts the host's name behind it. */
const lostConnection =
  /^TypeError: (Failed to fetch|Load failed|network error|NetworkError when attempting [^(]*)( \(.*\))?$/;

const lockReportPause = 10 * 60_000;
let lastLockReport = 0;

/** Lost connections, time-outs and cancelled work are no errors of the app. A locked database is told rarely. */
export function shouldReportError(error: unknown): boolean {
  if (error instanceof RequestError) return error.kind === "badResponse";
  if (error instanceof DOMException && ["AbortError", "NetworkError", "TimeoutError"].includes(error.name))
    return false;
  const description = String(error);
  if (lostConnection.test(description)) return false;
  if (!description.includes("database is locked")) return true;
  logWarning("database", "db locked", error);
  if (Date.now() - lastLockReport < lockReportPause) return false;
  lastLockReport = Date.now();
  return true;
}
