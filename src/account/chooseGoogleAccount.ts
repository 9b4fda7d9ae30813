import { startRecord } from "../foundation/startRecord";
import { type GoogleAccount, GoogleSignInUnavailable } from "./GoogleAccount";

/** Lets the user choose a Google account. Returns undefined when they choose none. */
export async function chooseGoogleAccount(): Promise<GoogleAccount | undefined> {
  const { googleClientId, localService } = startRecord();
  if (googleClientId) return (await import("./askGoogle")).askGoogle(googleClientId);
  if (localService) return (await import("./chooseLocalAccount")).chooseLocalAccount();
  throw new GoogleSignInUnavailable("Sign-in with a Google account is not set up.");
}

/** Loads what the choice needs. Browsers open Google's window only right after a tap, so its script has to be there. */
export async function prepareGoogleSignIn(): Promise<void> {
  const { googleClientId, localService } = startRecord();
  if (googleClientId) await (await import("./askGoogle")).loadGoogleClient();
  else if (localService) await import("./chooseLocalAccount");
}
