/*
 * Signs the user in through Google's browser client and hands back their Google id with an access
 * token. The client is a script that is added to the page once and shared through `loading`; a
 * failed load clears that, so a later call starts afresh. `askGoogle` waits for the script, turns
 * the client's callbacks into one promise and, given a token, fetches the id with it. Callers that
 * need the window to open straight after a tap run `loadGoogleClient` beforehand.
 */
import { record, text } from "../foundation/record";
import { type GoogleAccount, GoogleSignInUnavailable } from "./GoogleAccount";

interface TokenClientSettings {
  client_id: string;
  scope: string;
  prompt: string;
  callback(reply: { access_token?: string; error?: string }): void;
  error_callback(error: { type: string }): void;
}

/** The part of Google's browser client that signs in. */
interface GoogleClient {
  accounts: { oauth2: { initTokenClient(settings: TokenClientSettings): { requestAccessToken(): void } } };
}

const Profile = record("Profile", { sub: text });

/** How long Google's script may take, in ms. */
const patience = 3000;

/**
 * Shared by all callers, so two calls during one load add one script. It stays set after success,
 * and later calls get the same client at once.
 */
let loading: Promise<GoogleClient> | undefined;

export function loadGoogleClient(): Promise<GoogleClient> {
  loading ??= new Promise<GoogleClient>((resolve, reject) => {
    // The policy has to be in the document before the script is appended, because appending starts
    // the request.
    nameOrigin();
    const script = document.createElement("script");
    script.src = "https://accounts.google.com/gsi/client";
    script.onload = () => resolve((window as unknown as { google: GoogleClient }).google);
    // After `onload` has resolved the promise, the timer's late call changes nothing, so it needs
    // no clearing.
    const giveUp = () => reject(new GoogleSignInUnavailable("Google's client can't be loaded."));
    script.onerror = giveUp;
    setTimeout(giveUp, patience); // where a filter blocks the script, neither event may come
    document.head.append(script);
  }).catch((error) => {
    loading = undefined; // the next tap tries again
    // Thrown again so that those already waiting learn of the failure, too.
    throw error;
  });
  return loading;
}

/** Google only answers sites that it knows. The host's headers keep browsers from naming this one, so allow it. */
function nameOrigin(): void {
  // With this policy requests carry the page's scheme and host, but not its path.
  const policy = document.createElement("meta");
  policy.name = "referrer";
  policy.content = "strict-origin";
  document.head.append(policy);
}

export async function askGoogle(clientId: string): Promise<GoogleAccount | undefined> {
  const { accounts } = await loadGoogleClient();
  // Three outcomes: a token, undefined when the user declines or closes the window, and a
  // rejection for the rest. `requestAccessToken` returns nothing, so the answer comes through one
  // of the two callbacks.
  const accessToken = await new Promise<string | undefined>((resolve, reject) => {
    const client = accounts.oauth2.initTokenClient({
      client_id: clientId,
      scope: "openid email profile",
      prompt: "select_account",
      callback({ access_token, error }) {
        // On "access_denied" there is no token, so this resolves to undefined, just as a closed
        // window does.
        if (access_token || error === "access_denied") resolve(access_token);
        else reject(new Error(`Google answered ${error}`));
      },
      error_callback({ type }) {
        if (type === "popup_closed") resolve(undefined);
        else reject(new GoogleSignInUnavailable(`Google's window did not open: ${type}`));
      },
    });
    client.requestAccessToken();
  });
  return accessToken ? { googleId: await readGoogleId(accessToken), accessToken } : undefined;
}

async function readGoogleId(accessToken: string): Promise<string> {
  const response = await fetch("https://www.googleapis.com/oauth2/v3/userinfo", {
    headers: { authorization: `Bearer ${accessToken}` },
  });
  // `fetch` also resolves for answers such as 401, so the status needs its own check.
  if (!response.ok) throw new Error(`Google's profile answered ${response.status}`);
  return Profile.read(await response.json()).sub;
}
