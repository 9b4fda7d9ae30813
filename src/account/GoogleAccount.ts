/** What the service needs to open the session of somebody who signs in with a Google account. */
export interface GoogleAccount {
  readonly googleId: string;
  readonly accessToken: string;
}

/** The app can't let the user choose a Google account here. The service's own web page can. */
export class GoogleSignInUnavailable extends Error {
  override readonly name = "GoogleSignInUnavailable";
}
