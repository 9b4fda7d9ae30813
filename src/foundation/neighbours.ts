import type { ValueStream } from "../platform/ValueStream";

/** What the foundation asks of the account area, which registers itself under this name. */
export interface AccountSession {
  /** The mark that names the current session to the host, or undefined. The session itself never reaches the page. */
  readonly sessionMark: string | undefined;
  /** Publishes every new mark. */
  readonly sessionMarks: ValueStream<string | undefined>;
  /** A reply handed over a new session, which becomes the current one. */
  saveSessionMark(mark: string): void;
  /** The service refused the session with this code. Does nothing when nobody is signed in. */
  forceLogout(code: number): Promise<void>;
}

declare module "./services" {
  interface Services {
    accountSession: AccountSession;
  }
}
