/** What the host tells the page at its start. It stands as a data block in index.html, so it costs no request. */
export interface StartRecord {
  readonly debugBuild: boolean;
  readonly appName: string;
  /** major.minor.patch */
  readonly version: string;
  readonly buildNumber: number;
  /** In UTC, as 2026-06-18_13-19-11. */
  readonly buildTime: string;
  /** The names that the service's addresses carry outside, as in a shared link. Requests go to the app's own origin. */
  readonly publicHosts: Readonly<Record<"production" | "development", PublicHosts>>;
  /** Each with a leading dot: ".example.com" means that host and all below it. */
  readonly trustedDomains: readonly string[];
  /** Absent when no errors are to be reported. */
  readonly errorReportAddress?: string;
  /** Answers `{ "countryCode": "DE" }` for the address that asks. Absent when the country stays unknown. */
  readonly ipLocationAddress?: string;
  /** Takes the milestones of new users. Absent when nobody counts them. */
  readonly attributionAddress?: string;
  /** Answers the remote flags as one JSON object. Absent when there are none, or when the local service has them. */
  readonly remoteFlagsAddress?: string;
  /** Hosts whose links the app opens itself, beside its own. */
  readonly linkHosts: readonly string[];
  /** The platform that delivers notifications. Absent when there is none, or when the local service plays it. */
  readonly pushAddress?: string;
  /** Has the icons of websites, as ADDRESS/s2/favicons?domain=example.com. Absent when there are none. */
  readonly siteIconAddress?: string;
  /** Where bots are made in the web. Absent when that is the service's web host. */
  readonly createBotAddress?: string;
  /** Opens the development host's pages in debug builds. */
  readonly developmentShareToken?: string;
  /** The app's page in a store, where users rate it. Absent when there is none. */
  readonly storeAddress?: string;
  /** Where iPhones get the shortcut that sends a picture of the screen into a chat. Absent when there is none. */
  readonly shortcutAddress?: string;
  /** Absent when sign-in with a Google account is not set up. */
  readonly googleClientId?: string;
  /** Whether the local service stands behind the host. */
  readonly localService: boolean;
  /** Where the host shows web pages in frames: "*" stands for a name that differs for each site. */
  readonly pagesOrigin: string;
  /** Whether it shows pages of others, too. Their links lead outside if not. */
  readonly foreignPages: boolean;
}

export type ServiceRole = "api" | "web" | "search" | "agent" | "artifacts";

/** A host name, with its port where it has one. Where https doesn't serve it, "http://" stands in front. */
export type PublicHosts = Readonly<Record<ServiceRole, string>>;

export const startRecordElementId = "start-record";

let cached: StartRecord | undefined;

export function startRecord(): StartRecord {
  cached ??= JSON.parse(document.getElementById(startRecordElementId)!.textContent!) as StartRecord;
  return cached;
}
