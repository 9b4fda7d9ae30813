/*
 * Declares the service calls for signing in, signing out and reading the user. Each `serviceCall`
 * ties a path to its fields and the shape of its reply, and the exported functions add what
 * callers shouldn't have to supply, such as device details or the installation's id.
 */
import { type DeviceInfo, deviceFields, getDeviceInfo } from "../foundation/device/DeviceInfo";
import { logError } from "../foundation/log/logger";
import { flag, integer, keyed, optional, type RecordOf, record, text } from "../foundation/record";
import { serviceCall } from "../foundation/requests/serviceCall";
import { services } from "../foundation/services";
import type { GoogleAccount } from "./GoogleAccount";
import { UserMeReply } from "./UserInfo";

export const getMe = serviceCall("GET", "/user/me", { wholeReply: UserMeReply });

export const logOut = serviceCall("GET", "/user/logout", { fields: { fromSearch: keyed("fromSearch", flag) } });

/**
 * Both reply fields are optional, so callers have to cope with either one missing.
 */
const googleOauth = serviceCall("POST", "/user/android_google_oauth2_cb", {
  fields: { ...deviceFields, installFrom: text, googleId: text, accessToken: text },
  wholeReply: record("GoogleOauthReply", { authCode: optional(text), needVerify: optional(flag) }),
});

/** Opens a session, unless the account's e-mail address has to be confirmed first. */
export async function googleOauthCallback({ googleId, accessToken }: GoogleAccount) {
  // The device fields are spread first, so the named ones after them win if a key occurs twice.
  return googleOauth({ ...(await describeDevice()), installFrom: "google_play", googleId, accessToken });
}

/**
 * Device details are a bonus: if they can't be had, the error is logged and the sign-in goes on
 * with none.
 */
async function describeDevice(): Promise<DeviceInfo> {
  try {
    return await getDeviceInfo();
  } catch (error) {
    logError("SignInViewModel", "get device info failed", error);
    return {};
  }
}

/**
 * `code` and `msg` may be absent, but a reply needs both `email` and `name` to fit this record.
 */
export const AuthCodeUserReply = record("AuthCodeUserReply", {
  code: optional(integer),
  msg: optional(text),
  email: text,
  name: text,
});
export type AuthCodeUserReply = RecordOf<typeof AuthCodeUserReply>;

export const getUserInfoByAuthCode = serviceCall("POST", "/user/get_user_info_by_auth_code", {
  fields: { authCode: text },
  wholeReply: AuthCodeUserReply,
});

const appleSpecialAuth = serviceCall("POST", "/user/apple_special_auth", { fields: { specialId: text } });

/** Opens a session for the account that belongs to this installation. */
export function specialAuth() {
  // A local id of "abc" is sent as "Apple_abc". The account is found by this string alone, so
  // another local id means another account.
  return appleSpecialAuth({ specialId: `Apple_${services.keyValueStore.localDeviceId}` });
}
