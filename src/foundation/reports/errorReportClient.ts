import { addBreadcrumb, captureException, type ErrorEvent, type EventHint, init } from "@sentry/browser";
import { LogLevel, type LogRecord } from "../log/logger";
import { maskAddresses } from "../log/maskSecrets";
import { HandledRequestError } from "../requests/HandledRequestError";
import { startRecord } from "../startRecord";
import { shouldReportError } from "./shouldReportError";

export { captureException, close, setTag, setUser } from "@sentry/browser";

/** They note what the user taps and opens. The log tells the way to an error too, without private text. */
const nosyIntegrations = ["Breadcrumbs", "Console", "HttpContext"];

export function startClient(address: string): void {
  const { appName, version, buildNumber, debugBuild } = startRecord();
  init({
    dsn: address,
    environment: debugBuild ? "preRelease" : "release",
    debug: debugBuild,
    release: `${appName}@${version}+${buildNumber}`,
    maxBreadcrumbs: 300,
    integrations: (defaults) => defaults.filter(({ name }) => !nosyIntegrations.includes(name)),
    beforeSend: crashReportFilter,
  });
}

/** Errors become reports, everything from info on a breadcrumb of later ones. */
export function forwardLogToCrashReports(record: LogRecord): void {
  const { level, message, error, stack, time } = record;
  if (level >= LogLevel.error && !(error instanceof HandledRequestError)) {
    captureException(error ?? Object.assign(new Error(message), { name: "LoggedError", stack }), { data: record });
  }
  if (level >= LogLevel.info) {
    addBreadcrumb({
      category: "log",
      type: "debug",
      level: level >= LogLevel.error ? "error" : level >= LogLevel.warning ? "warning" : "info",
      message: withoutPrivateText(message),
      data: error === undefined ? undefined : { error: withoutPrivateText(String(error)) },
      timestamp: time.getTime() / 1000,
    });
  }
}

function crashReportFilter(event: ErrorEvent, { originalException, data: logRecord }: EventHint): ErrorEvent | null {
  if (!shouldReportError(originalException)) return null;
  for (const exception of event.exception?.values ?? []) exception.value = withoutPrivateText(exception.value ?? "");
  if (logRecord) Object.assign(event, { logger: "TessorLogger", message: withoutPrivateText(logRecord.message) });
  return event;
}

/** What the user and the service tell each other stays on the device, and so do the addresses that the user opens. */
function withoutPrivateText(text: string): string {
  return maskAddresses(text.replace(/(DATA: |application\/json, ).*/s, "$1…"));
}
