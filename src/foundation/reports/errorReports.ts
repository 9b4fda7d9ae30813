import { clientLocale } from "../device/clientLocale";
import { addLogListener, logInfo, logWarning } from "../log/logger";
import { startRecord } from "../startRecord";

type Client = typeof import("./errorReportClient");

/** What is reported while the client still loads waits for it. Undefined while error reports are off. */
let loading: Promise<Client | undefined> | undefined;
let stopListening = () => {};

function withClient(use: (client: Client) => void): void {
  void loading?.then((client) => client && use(client));
}

/** Reports the log's errors from now on, if the host was given an address for them. */
export function initErrorReporting(): void {
  const address = startRecord().errorReportAddress;
  if (!address) return;
  loading = import("./errorReportClient").then(
    (client) => {
      client.startClient(address);
      return client;
    },
    (error) => {
      logWarning("sentry", "error reports are off", error);
      return undefined;
    },
  );
  stopListening = addLogListener((record) => withClient((client) => client.forwardLogToCrashReports(record)));
  const installer = matchMedia("(display-mode: browser)").matches ? "browser tab" : "installed app";
  logInfo("sentry_report", `installerPackage: ${installer}`);
  withClient((client) => client.setTag("installer", installer));
}

/** The log goes on, but nothing is reported any more. */
export function closeErrorReporting(): void {
  stopListening();
  withClient((client) => client.close());
  loading = undefined;
}

/** Reports an error that isn't logged. The scene tells where it happened. */
export function reportError(error: unknown, scene: string): void {
  withClient((client) => client.captureException(error, { tags: { scene } }));
}

interface UserIdentity {
  readonly id: number;
  readonly uid: string;
  readonly name?: string;
  readonly email?: string;
}

/** Names the account in all further reports, whenever its record has been read again. */
export function applyUserToErrorReports({ id, uid, name, email }: UserIdentity): void {
  withClient((client) => {
    client.setUser({ id: String(id), username: name, email, data: { uid, locale: clientLocale() } });
    client.setTag("uid", uid);
  });
}
