/*
 * Answers the calls that sign a person in or out and those around them. A sign-in opens a user and
 * passes it to `signIn`, which ties the session to the call. An account with an unconfirmed
 * address gets a code instead, kept in `authCodes`, by which its name and address can be looked
 * up. What can't be answered is thrown as a `Refusal`.
 */
import { randomUUID } from "node:crypto";
import type { Calls } from "../Call";
import { pictureAddress } from "../drawings/pictures";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { optionalText, text } from "../fields";
import { signedInUser, signIn, signOut } from "../sessions";
import { localAccounts, unconfirmedEmail } from "./localAccounts";
import { userInfo } from "./profile";
import { openUser, openUserByEmail } from "./users";

export const accountCalls: Calls = {
  /** No call of the real service: the app's account chooser asks it in place of the Google client. */
  "GET /user/local_accounts": ({ service }) =>
    envelope({
      accounts: localAccounts.map((account) => ({
        ...account,
        avatar: pictureAddress(service.appOrigin, account.name),
      })),
    }),

  "POST /user/android_google_oauth2_cb": (call) => {
    const { state } = call.service;
    const googleId = optionalText(call.body, "google_id");
    const token = optionalText(call.body, "access_token");
    // Both values have to belong to the same account; a known id with another account's token
    // finds nothing.
    const account = localAccounts.find((known) => known.google_id === googleId && known.access_token === token);
    if (!account) throw new Refusal(refusalCode.badRequest, "Google doesn't know this account");
    if (account.email === unconfirmedEmail) {
      // No session begins on this path. Each attempt adds a new code, and the former ones stay
      // valid beside it.
      const code = randomUUID();
      state.authCodes.set(code, account.email);
      return { ...ok, auth_code: code, need_verify: true };
    }
    signIn(call, openUserByEmail(state, account.email, account.name, "google"));
    return { ...ok, need_verify: false };
  },

  "POST /user/get_user_info_by_auth_code": ({ service, body }) => {
    // Looking a code up doesn't use it up. An unknown one gives undefined, which equals no
    // account's address, and so ends in the refusal.
    const email = service.state.authCodes.get(text(body, "auth_code"));
    const account = localAccounts.find((known) => known.email === email);
    if (!account) throw new Refusal(refusalCode.notFound, "This code is no longer valid");
    return { ...ok, email: account.email, name: account.name };
  },

  "POST /user/apple_special_auth": (call) => {
    signIn(call, openUser(call.service.state, { person: text(call.body, "special_id"), platform: "apple" }));
    return ok;
  },

  "GET /user/me": (call) => ({ ...ok, user: userInfo(call) }),

  "GET /user/logout": (call) => {
    signedInUser(call);
    signOut(call);
    return ok;
  },

  "POST /user/update_user_client_info": (call) => {
    const user = signedInUser(call);
    const { users } = call.service.state;
    // The table replaces whole records, so the other fields are copied along.
    users.set(user.uid, { ...user, locale: text(call.body, "locale"), timezone: text(call.body, "timezone") });
    return ok;
  },
};
