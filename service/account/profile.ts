/*
 * Shows signed-in users what is known of them and lets them change it or delete themselves. The
 * name lies in the user's own record, the other changes in a table of profiles under the same uid,
 * and `userInfo` puts the two together. Deleting needs a code that an earlier call has stored for
 * this user.
 */
import { randomInt } from "node:crypto";
import type { Call, Calls } from "../Call";
import { conversationsOf } from "../chat/UserConversation";
import { pictureAddress } from "../drawings/pictures";
import { ok, Refusal, refusalCode } from "../envelope";
import { optionalText, text, texts } from "../fields";
import { signedInUser } from "../sessions";
import { firstEntries } from "./localAccounts";

/** What users have changed about themselves, beside their name. */
interface Profile {
  readonly avatar?: string;
  readonly language_preferences?: readonly string[];
}

/**
 * Tests read the codes here by `control.of(EmailScript)`, as the service only prints them to the
 * console.
 */
export class EmailScript {
  /** Oldest first. */
  readonly sent: { readonly to: string; readonly code: string }[] = [];
}

const profilesOf = ({ service }: Call) => service.state.table<Profile>("profiles");
/** The codes that were sent by e-mail, by user. */
const codesOf = ({ service }: Call) => service.state.table<string>("emailCodes");

/** The signed-in user, as the app knows them. */
export function userInfo(call: Call) {
  // The saved profile is spread last, so its picture and languages replace the defaults above it.
  // A user without a name or a saved picture has no avatar.
  const { id, uid, name, email, created_at, locale, platform } = signedInUser(call);
  const { appOrigin } = call.service;
  return {
    id,
    uid,
    avatar: name && pictureAddress(appOrigin, name),
    extension_installed: false,
    name,
    name_modified: false,
    email,
    created_at,
    current_datetime: new Date().toISOString(),
    language_preferences: [],
    locale,
    platform,
    first_entry: email && email in firstEntries ? `${appOrigin}${firstEntries[email]}` : undefined,
    ...profilesOf(call).get(uid),
  };
}

function change(call: Call, changes: Profile): void {
  const { uid } = signedInUser(call);
  // Merges with what was saved: an avatar from before stays when only `language_preferences` are
  // sent.
  profilesOf(call).set(uid, { ...profilesOf(call).get(uid), ...changes });
}

export const profileCalls: Calls = {
  "POST /user/update_user_info_v2": (call) => {
    const user = signedInUser(call);
    const [name, avatar] = [optionalText(call.body, "name"), optionalText(call.body, "avatar")];
    // Case doesn't matter, so "Admin" is refused, too. This comes before both writes, so a picture
    // sent along isn't saved either.
    if (name?.toLowerCase() === "admin") throw new Refusal(refusalCode.badRequest, "This name is not allowed");
    if (name) call.service.state.users.set(user.uid, { ...user, name });
    if (avatar) change(call, { avatar });
    return ok;
  },

  "POST /user/update_language_preferences": (call) => {
    change(call, { language_preferences: texts(call.body, "language_preferences") });
    return ok;
  },

  "POST /user/send_email_verify_code_with_auth": (call) => {
    const user = signedInUser(call);
    const [to, action] = [text(call.body, "email"), text(call.body, "action")];
    if (!to || to !== user.email) throw new Refusal(refusalCode.badRequest, "This isn't your address");
    // The upper bound is excluded, so the code runs from 100000 to 999999 and has six digits each
    // time.
    const code = String(randomInt(100_000, 1_000_000));
    // One code is kept for each user; asking again makes the former one invalid.
    codesOf(call).set(user.uid, code);
    call.service.control.of(EmailScript).sent.push({ to, code });
    console.log(`E-mail to ${to}: the code for "${action}" is ${code}`);
    return ok;
  },

  /** The user goes with all that they had. The person can come back as a new one. */
  "POST /user/logoff_with_reason_v2": (call) => {
    const user = signedInUser(call);
    text(call.body, "reason");
    const { sessions, pins, users } = call.service.state;
    // For a user who never asked for a code this is undefined, which no text equals. Nothing has
    // been deleted yet at this point.
    if (codesOf(call).get(user.uid) !== text(call.body, "verification_code")) {
      throw new Refusal(refusalCode.badRequest, "The code is wrong");
    }
    for (const conversation of conversationsOf(call.service.state, user)) conversation.delete();
    // The slash ends the uid, so that "u1/" doesn't match the pins of "u12". `entries` returns a
    // copy, which allows deleting within the loop.
    for (const [key] of pins.entries(`${user.uid}/`)) pins.delete(key);
    // This ends the user's sessions on other devices as well as the one that makes this call.
    for (const [id, { userUid }] of sessions.entries()) if (userUid === user.uid) sessions.delete(id);
    for (const table of [codesOf(call), profilesOf(call), users]) table.delete(user.uid);
    return ok;
  },
};
