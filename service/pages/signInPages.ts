/*
 * Shows the sign-in forms and opens sessions from what they send. The pages share one script,
 * which posts the form to the page's own path, so each GET entry needs a POST entry under the same
 * path. Both POST entries find or open a user by e-mail address, sign in and reply with the
 * session's id in an envelope. The script hands that id to the app, or shows the reply's message
 * and lets the user try again.
 */
import { localAccounts } from "../account/localAccounts";
import { openUserByEmail } from "../account/users";
import type { Calls } from "../Call";
import { envelope, Refusal, refusalCode } from "../envelope";
import { optionalText, text } from "../fields";
import { signIn } from "../sessions";
import { Html, html } from "./html";
import { pageLayout } from "./pageLayout";

/** Sends a form and hands the session that it opens to the app, which then closes the page. It stands before the form. */
const signInScript = new Html(`<script>
  addEventListener("submit", async (event) => {
    event.preventDefault();
    const form = event.target;
    const buttons = form.querySelectorAll("button");
    const problem = document.querySelector("[role=alert]");
    const body = new URLSearchParams(new FormData(form, event.submitter));
    for (const button of buttons) button.disabled = true;
    problem.textContent = "";
    const reply = await fetch(location.pathname, { method: "POST", body })
      .then((response) => response.json())
      .catch(() => ({ msg: "The service can't be reached. Please try again." }));
    if (reply.code === 0) {
      document.querySelector("main").innerHTML = "<h1>You are signed in</h1><p>You can go back to the app.</p>";
      window.JSBridge?.call("saveSessionId", { sessionId: reply.data.session_id });
      return;
    }
    problem.textContent = reply.msg;
    for (const button of buttons) button.disabled = false;
  });
</script>`);

/**
 * Each page with the script needs this paragraph. The script looks it up by its role and clears it
 * before sending, so without it the handler would fail before any request is made.
 */
const problem = html`<p role="alert"></p>`;

const emailForm = html`
  ${signInScript}
  <p>This service runs on your machine. Any address will do, and there is no password.</p>
  <form>
    <label>
      E-mail address
      <input name="email" type="email" autocomplete="email" placeholder="you@example.com" required>
    </label>
    <button>Continue</button>
  </form>
  ${problem}`;

/**
 * The buttons carry the address themselves, and the form has no other field. It reaches the body
 * because the script passes event.submitter to FormData, which adds the name and value of the
 * pressed button.
 */
const accountForm = html`
  ${signInScript}
  <p>These accounts exist on your machine only.</p>
  <form>
    ${localAccounts.map(
      ({ name, email }) =>
        html`<button class="account" name="email" value="${email}">${name}<small>${email}</small></button>`,
    )}
  </form>
  ${problem}`;

/**
 * Makes a name from what stands before the @: "first_last+shop" becomes "First Last Shop". Only
 * first letters change, so "mcLean" becomes "McLean".
 */
function nameFrom(email: string): string {
  const words = email.replace(/@.*/, "").split(/[._+-]+/);
  return words.map((word) => word.charAt(0).toUpperCase() + word.slice(1)).join(" ");
}

export const signInPages: Calls = {
  "GET /login": ({ query }) =>
    query.get("login_mode") === "google"
      ? pageLayout("Choose an account", accountForm)
      : pageLayout("Sign in to Tessor", emailForm),

  "POST /login": (call) => {
    // Trimmed before the check, which would refuse spaces at either end.
    const email = text(call.body, "email").trim();
    // Asks only for something on both sides of an @ and no white space, so an address without a
    // dot passes as well.
    if (!/^\S+@\S+$/.test(email)) throw new Refusal(refusalCode.badRequest, "This is no e-mail address.");
    // The match is exact, including case. A known address brings its own name and counts as
    // "google"; any other gets a name made from the address and counts as "common_email".
    const account = localAccounts.find((known) => known.email === email);
    const user = openUserByEmail(
      call.service.state,
      email,
      account?.name ?? nameFrom(email),
      account ? "google" : "common_email",
    );
    return envelope({ session_id: signIn(call, user) });
  },

  "GET /email-auth": ({ query }) =>
    pageLayout(
      "Is this you?",
      html`
        ${signInScript}
        <p>Please confirm that you want to sign in as <b>${query.get("email") ?? ""}</b>.</p>
        <form>
          <input type="hidden" name="auth_code" value="${query.get("auth_code") ?? ""}">
          <button>Yes, sign me in</button>
        </form>
        ${problem}`,
    ),

  "POST /email-auth": (call) => {
    const { state } = call.service;
    const code = optionalText(call.body, "auth_code") ?? "";
    // The address comes from what is stored under the code, not from the one shown on the page,
    // which the form doesn't send. An unknown code matches no account and is refused below.
    const account = localAccounts.find(({ email }) => email === state.authCodes.get(code));
    if (!account) throw new Refusal(refusalCode.notFound, "This confirmation is no longer valid. Please start again.");
    // A code works once. It is removed only after an account was found, so a refused attempt
    // leaves it in place.
    state.authCodes.delete(code);
    return envelope({ session_id: signIn(call, openUserByEmail(state, account.email, account.name, "google")) });
  },
};
