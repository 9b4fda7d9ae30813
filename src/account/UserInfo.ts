import { lenientIsoTime } from "../data/records/isoTime";
import { flag, integer, list, openEnum, optional, type RecordOf, record, text } from "../foundation/record";

const UserPlatformEnum = {
  google: "google",
  apple: "apple",
  commonEmail: "common_email",
  teamUser: "team_user",
} as const;

const UserMeCoRegisterSource = { ads: "ads", adsPdf: "ads_pdf" } as const;

/** The signed-in user, as the service sends the record and the device stores it. */
export const UserInfo = record("UserInfo", {
  id: integer,
  uid: text,
  avatar: optional(text),
  extensionInstalled: flag,
  name: optional(text),
  nameModified: optional(flag),
  email: optional(text),
  createdAt: optional(lenientIsoTime),
  /** The service's clock when it sent the record. */
  currentDatetime: optional(lenientIsoTime),
  languagePreferences: optional(list(text)),
  locale: optional(text),
  platform: optional(openEnum(UserPlatformEnum)),
  registerSource: optional(openEnum(UserMeCoRegisterSource)),
  country: optional(text),
  disabledFeatures: optional(list(text)),
  disableQuickAction: optional(flag),
  disableAds: optional(flag),
  fromSpecial: optional(flag),
  utm: optional(text),
  /** The address of the web page through which the user first came to the service. */
  firstEntry: optional(text),
  fromEduCharts: optional(flag),
});
export type UserInfo = RecordOf<typeof UserInfo>;

export const nobody: UserInfo = { id: 0, uid: "", extensionInstalled: false };

export const UserMeReply = record("UserMeReply", { user: UserInfo });
