import { DeviceInfo, getDeviceInfo } from "../foundation/device/DeviceInfo";
import { logError } from "../foundation/log/logger";
import { flag, integer, optional, type RecordOf, record, text } from "../foundation/record";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { services } from "../foundation/services";
import type { GoogleAccount } from "./GoogleAccount";

const GoogleOauthReply = record("GoogleOauthReply", { authCode: optional(text), needVerify: optional(flag) });
type GoogleOauthReply = RecordOf<typeof GoogleOauthReply>;

export const AuthCodeUserReply = record("AuthCodeUserReply", {
  code: optional(integer),
  msg: optional(text),
  email: text,
  name: text,
});
export type AuthCodeUserReply = RecordOf<typeof AuthCodeUserReply>;

/** Opens a session, unless the account's address has to be confirmed first. */
export async function googleOauthCallback(account: GoogleAccount): Promise<ApiResult<GoogleOauthReply>> {
  return services.apiClient.executeRequest("POST", "/user/android_google_oauth2_cb", {
    parameters: {
      ...(await describeDevice()),
      install_from: "google_play",
      google_id: account.googleId,
      access_token: account.accessToken,
    },
    convert: GoogleOauthReply.read,
  });
}

async function describeDevice(): Promise<object> {
  try {
    return DeviceInfo.write(await getDeviceInfo()) as object;
  } catch (error) {
    logError("SignInFlow", "get device info failed", error);
    return {};
  }
}

export function getUserInfoByAuthCode(authCode: string): Promise<ApiResult<AuthCodeUserReply>> {
  return services.apiClient.executeRequest("POST", "/user/get_user_info_by_auth_code", {
    parameters: { auth_code: authCode },
    convert: AuthCodeUserReply.read,
  });
}

/** Opens a session for whoever uses this installation. */
export function specialAuth(): Promise<ApiResult<true>> {
  return services.apiClient.executeRequest("POST", "/user/apple_special_auth", {
    parameters: { special_id: `Apple_${services.keyValueStore.localDeviceId}` },
    convert: () => true,
  });
}
