import type { PagePlace } from "../../../src/ui/web/frameMessages";

/** What the host tells the bridge about its page. */
export interface PageFacts {
  /** The app's origin. */
  readonly app: string;
  /** Where the page really is. */
  readonly origin: string;
  /** The pages that embed this one: their origins here, and the real ones. */
  readonly around: readonly (readonly [string, string])[];
  /**
   * The domains that a page of the service reaches through the host. All else it asks by itself, so that nobody who
   * isn't signed in can use the host for more. Other people's pages reach everything through it.
   */
  readonly domains?: readonly string[] | undefined;
  /** A policy of the site says whom the page may call. */
  readonly isBound: boolean;
  readonly visit?: string | undefined;
  readonly referrer: string;
  readonly restore?: PagePlace | undefined;
  /** Only the service's own pages learn of the app. */
  readonly appEnv?: Readonly<Record<string, unknown>> | undefined;
}

/** What a page tells its workers, by their names. */
export interface WorkerFacts extends Pick<PageFacts, "origin" | "domains"> {
  /** The one that the page has given. */
  readonly name: string;
}

const script = self.document?.currentScript;

export const facts = JSON.parse(script?.dataset.facts ?? self.name) as PageFacts & Partial<WorkerFacts>;

/** Lets the bridge's own scripts run where the page's policy forbids others. */
export const nonce = script?.nonce ?? "";

// Many pages look for their first script, and nobody else needs to read this one.
script?.remove();
