/** What the service needs to open the session of somebody who signs in with a Google account. */
export interface GoogleAccount {
  readonly googleId: string;
  readonly accessToken: string;
}

/** There is no way here to choose a Google account. The service's own web page has one. */
export class GoogleSignInUnavailable extends Error {
  override readonly name = "GoogleSignInUnavailable";
}
